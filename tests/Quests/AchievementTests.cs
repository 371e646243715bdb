/*
 * Collects the names after "unlock achievement" in the story's content files and compares them,
 * sorted, with the file names in Achievements. A name on one side only fails the test, so an
 * achievement and the text that unlocks it have to come together.
 */
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Xunit;

namespace Emberwold.Tests;

public sealed partial class AchievementTests
{
    [Fact]
    public void What_the_story_unlocks_is_an_achievement_and_each_can_be_unlocked()
    {
        string content = Path.Combine(Project.Root, "Content", "Loadable");
        var unlocked = Directory.EnumerateFiles(Path.Combine(content, "_Emberwold"), "*.*", SearchOption.AllDirectories)
            .SelectMany(file => Unlocking().Matches(File.ReadAllText(file)).Select(match => match.Groups[1].Value));
        var known = Directory.EnumerateFiles(Path.Combine(content, "Achievements")).Select(Path.GetFileNameWithoutExtension);
        // Only the unlocked names are made distinct, since several files may unlock the same one.
        Assert.Equal(known.Order(), unlocked.Distinct().Order());
    }

    [GeneratedRegex(@"unlock achievement (\w+)")]
    private static partial Regex Unlocking();
}
