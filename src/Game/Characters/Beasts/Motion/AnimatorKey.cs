using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A parameter of an animator, chosen in content: its name, and the hash by which it is set.</summary>
[UsesName("parameter of an animation")]
public sealed class AnimatorKey : IContentValue
{
    private readonly string name;
    private int hash;
    private bool initialized;

    public AnimatorKey()
        : this("")
    {
    }

    public AnimatorKey(string name)
    {
        this.name = name;
    }

    public string Name => name;

    public bool IsAssigned => name.Length > 0;

    public int Hash
    {
        get
        {
            if (!initialized)
            {
                hash = AnimatorController.Hash(name);
                initialized = true;
            }

            return hash;
        }
    }

    public static object ReadContent(ContentReader reader, Type type) => new AnimatorKey(reader.Read<string>());
}
