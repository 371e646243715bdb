using System.Collections.Generic;

namespace Emberwold.ContentBuilder;

/// <summary>Makes one kind of content. It runs again only when one of its sources has changed.</summary>
public interface IContentMaker
{
    string Name { get; }

    /// <summary>
    /// Folders and files, from the project's root, that the result depends on. The folder Building always counts, too.
    /// </summary>
    IEnumerable<string> Sources { get; }

    /// <summary>Writes files through the output, the same bytes for the same sources.</summary>
    void Make(ContentOutput output);
}
