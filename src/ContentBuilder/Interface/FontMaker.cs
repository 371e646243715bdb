using System;
using System.Collections.Generic;
using System.IO;

namespace Emberwold.ContentBuilder;

/// <summary>Takes the fonts out of their package, with the licence that has to go along with them.</summary>
public sealed class FontMaker : IContentMaker
{
    public IEnumerable<string> Sources => ["Directory.Packages.props", "src/ContentBuilder/ContentBuilder.csproj"];

    public void Make(ContentOutput output)
    {
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Fonts")))
        {
            output.Write("Fonts/" + Path.GetFileName(file), File.ReadAllBytes(file));
        }
    }
}
