/*
 * Writes an Owner to JSON and reads it back, to show that a class held by a struct in a list keeps
 * its text, though all of them have only public fields.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class RecordJsonTests
{
    [Fact]
    public void Records_within_structs_come_back()
    {
        var owner = new Owner { Things = [new Thing { Name = new Word { Text = "ember" } }] };
        Assert.Equal("ember", RecordJson.Read<Owner>(RecordJson.Write(owner))!.Things[0].Name.Text);
    }

    private struct Thing
    {
        public Word Name;
    }

    private sealed class Owner
    {
        public List<Thing> Things = new();
    }

    private sealed class Word
    {
        public string Text = "";
    }
}
