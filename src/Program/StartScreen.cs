using System;
using System.IO;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Two buttons before the game: go on, or begin anew with every save deleted. It belongs only where nobody keeps saves, such
/// as a stand at a fair. For makers of levels: see MenuYard.
/// </summary>
public sealed class StartScreen : Component
{
    [Authored] private Button? newGame;
    [Authored] private Button? resumeGame;
    [Authored] private string loadSceneName = "";

    public static void ClearDirectory(string path)
    {
        try
        {
            if (Directory.Exists(path))
            {
                Directory.Delete(path, recursive: true);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Exception(error);
        }
    }

    public void OnNewGameClick()
    {
        ClearDirectory(PlayerSaveManager.GetSaveFolder());
        PlayerSaveManager.Reload();
        LoadScene();
    }

    public void OnResumeGameClick() => LoadScene();

    public void LoadScene() => World.Current.Scenes.Load(loadSceneName);

    protected override void OnStarted()
    {
        if (loadSceneName.Length == 0)
        {
            Log.Error("Set Next Scene Name at " + Entity.Name);
            return;
        }

        resumeGame.IfExists()?.onClick.Add(OnResumeGameClick);
        newGame.IfExists()?.onClick.Add(OnNewGameClick);
    }
}
