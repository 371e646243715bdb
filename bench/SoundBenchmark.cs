/*
 * Times a world frame of 1/60 s while 64 sources play one clip. All of them are placed and started
 * before the measuring begins.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>The mixing is done here, too: the loopback device renders on the calling thread.</summary>
internal sealed class SoundBenchmark : IBenchmark
{
    private const string Voices = "sound: 1/60 s of 64 voices around the listener";
    private const int VoiceCount = 64;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Voices))
        {
            return;
        }

        Assets.Open(ContentFolders.Find());
        var world = new World();
        new Entity("Ears").Add<AudioListener>();
        AudioClip clip = Assets.LoadAll<AudioClip>("Sounds")[0];
        for (int i = 0; i < VoiceCount; i++)
        {
            AudioSource source = new Entity("Source").Add<AudioSource>();
            // A grid of 8 x 8 with 1 m between neighbours: source 10 stands at (2, 0, 1), source
            // 63 at (7, 0, 7).
            source.Transform.Position = new Vector3(i % 8, 0f, i / 8);
            source.SpatialBlend = 1f;
            // A clip that ended during the measuring would leave fewer voices to mix and make the
            // figure too low.
            source.Loop = true;
            source.Clip = clip;
            source.Play();
        }

        bench.Measure(Voices, () => world.RunFrame(1f / 60f));
        world.Shutdown();
    }
}
