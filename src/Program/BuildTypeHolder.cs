using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Stands for the kind of build that the player has. The first asset in its folder counts.</summary>
public sealed class BuildTypeHolder : DataAsset
{
    private const string Folder = "Build type";

    private static BuildTypeHolder? instance;

    public static BuildTypeHolder? Instance
    {
        get
        {
            if (instance == null)
            {
                instance = Assets.LoadAll<BuildTypeHolder>(Folder).FirstOrDefault();
            }

            return instance;
        }
    }
}
