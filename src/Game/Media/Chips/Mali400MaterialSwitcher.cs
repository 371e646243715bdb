using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Gives the renderer beside it simpler materials on an old family of graphics chips. For makers of levels: see PartsYard.
/// </summary>
public sealed class Mali400MaterialSwitcher : Component
{
    private const string Make = "Mali";

    [Authored] private Material?[] maliMaterials = [];

    /// <summary>Shows the other materials on any chip, to see what they look like.</summary>
    [Authored] private bool emulateMali400;

    /// <summary>Once a chip of that make was seen, whatever its model.</summary>
    public static bool isInitialized { get; internal set; }

    public static bool isMali450OrLower { get; internal set; }

    public static void Initialize() => Initialize(SystemInfo.GraphicsDevice);

    internal static void Initialize(string device)
    {
        if (isInitialized || !GraphicsChip.IsOf(device, Make))
        {
            return;
        }

        Log.Info("It's Mali device!");
        int? model = GraphicsChip.GetModel(device, Make, "Impossible to get device number. Definitely not Mali-400MP");
        if (model is not null)
        {
            isMali450OrLower = model is >= 400 and <= 450;
            Log.Info(isMali450OrLower ? "Mali 400 or lower detected." : "Modern Mali device detected.");
        }

        isInitialized = true;
    }

    protected override void OnStarted()
    {
        if (maliMaterials.Length == 0)
        {
            return;
        }

        Initialize();
        if ((isMali450OrLower || emulateMali400) && Entity.Get<Renderer>() is { } renderer)
        {
            for (int i = 0; i < maliMaterials.Length && i < renderer.PartCount; i++)
            {
                renderer.SetMaterial(maliMaterials[i], i);
            }
        }
    }
}
