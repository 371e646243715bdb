using System.Collections.Generic;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Makes one family of content. Every class that is one is found and run; it runs again only when its code, with all that it
/// calls, or one of its sources has changed.
/// </summary>
public interface IContentMaker
{
    string Name => GetType().Name;

    /// <summary>Folders and files that it reads, from the project's root. It can't open others.</summary>
    IEnumerable<string> Sources => [];

    /// <summary>What else the result depends on: whatever the maker learns from types that it finds by reflection.</summary>
    string Facts => "";

    /// <summary>Writes files through the output, the same bytes for the same sources.</summary>
    void Make(ContentOutput output);
}
