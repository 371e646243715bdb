using Emberwold.Engine;

namespace Emberwold;

/// <summary>The assemblies of the game, whose classes content may name.</summary>
internal static class OwnCode
{
    public static void Register()
    {
        TypeNames.AddAssembly(typeof(Timer).Assembly);
        TypeNames.AddAssembly(typeof(Player).Assembly);
        TypeNames.AddAssembly(typeof(UIManager).Assembly);
        TypeNames.AddAssembly(typeof(OwnCode).Assembly);
    }
}
