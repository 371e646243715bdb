/*
 * Reserves the data folder under three conditions, to show that PersistentData.Reserve tells a
 * folder that refuses its lock file from one that can't exist.
 */
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PersistentDataTests
{
    [Fact]
    public void A_folder_that_cannot_be_written_to_is_told_from_one_that_is_not_there()
    {
        using var saves = new TestSaves();
        string folder = PersistentData.Folder;

        // Nobody can open a folder as a file, not even an administrator.
        Directory.CreateDirectory(folder + "/running.lock");
        Assert.Equal(DataFolderState.ReadOnly, PersistentData.Reserve());

        Directory.Delete(folder + "/running.lock");
        Assert.Equal(DataFolderState.Reserved, PersistentData.Reserve());

        File.WriteAllText(folder + "/file", "");
        // This path runs through a plain file, so no folder can be made there.
        PersistentData.Folder = folder + "/file/data";
        DataFolderState state = PersistentData.Reserve();
        // Put back before the assertion, so that a failure doesn't leave the unreachable path set.
        PersistentData.Folder = folder;
        Assert.Equal(DataFolderState.OutOfReach, state);
    }
}
