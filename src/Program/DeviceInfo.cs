/*
 * Reads facts about the hardware and system once, at the start, and writes them as one block of
 * coloured text into the Text on the same entity.
 */
using System;
using System.Runtime.InteropServices;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lists what the machine is made of in the text beside it, for players who ask for help.</summary>
public sealed class DeviceInfo : Component
{
    private Text? text;

    protected override void OnStarted()
    {
        text = Entity.Get<Text>();
        if (text != null)
        {
            // Each label brings its own line break inside its colour tag, so the block opens with
            // an empty line. Values stand outside the tags and keep the text's own colour.
            text.Content = "<color=yellow>\nDevice model:</color> " + SystemInfo.DeviceModel
                + "<color=yellow>\nGraphics:</color> " + SystemInfo.GraphicsDevice
                + "<color=yellow>\nOS:</color> " + RuntimeInformation.OSDescription
                + $"<color=yellow>\nProcessors:</color> {Environment.ProcessorCount} cores freq.: {SystemInfo.ProcessorMegahertz}"
                + $"<color=orange>MHz</color> <color=yellow>\nMemory:</color> RAM: {SystemInfo.MemoryInMegabytes}"
                + $"<color=orange>mb</color> VM: {SystemInfo.GraphicsMemoryInMegabytes}<color=orange>mb</color>";
        }
    }
}
