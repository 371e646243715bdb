using System.Collections.Generic;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Synthesises all sounds. What repeats in play has several variants, numbered from 1: "Steps/Grass1". Levels are set by kind:
/// steps and handling stay well below shots, beds such as wind below both.
/// </summary>
public sealed class SoundMaker : IContentMaker
{
    public string Name => "Sounds";

    public IEnumerable<string> Sources => ["src/ContentBuilder/Sounds"];

    public void Make(ContentOutput output)
    {
        Parallel.Invoke(
            () => StepSounds.Make(output),
            () => NatureSounds.Make(output),
            () => WeaponSounds.Make(output),
            () => HandlingSounds.Make(output),
            () => BodySounds.Make(output),
            () => Music.Make(output));
    }
}
