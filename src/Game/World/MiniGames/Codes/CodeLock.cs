using Emberwold.Engine;
using Emberwold.MiniGames;

namespace Emberwold;

/// <summary>A keypad. It takes one try: whoever is wrong begins anew.</summary>
public sealed class CodeLock : MiniGameScreen
{
    private ICodeProvider? code;

    /// <summary>Whether the typed code is right.</summary>
    public bool Fits => code.Exists() && code.Code == Entity.GetInChildren<MinigameTextField>()!.Text;

    /// <summary>How many characters it has.</summary>
    public int Length => code.Exists() ? code.Code.Length : 0;

    public override void StartGame(Entity creator)
    {
        code = creator.Get<ICodeProvider>();
        if (code is null)
        {
            Log.Error("There is no code on the keypad's object", creator);
        }
    }

    public void TryEnter()
    {
        Decide(Fits ? onSuccess : onFailure);
        End();
    }
}
