using System;
using System.Collections.Generic;

namespace Emberwold;

/// <summary>Takes a stored description apart: the description itself, a mark, then the pages of what can be read.</summary>
public static class PagesHelper
{
    private const string PreviewMark = "--preview--";
    private const string PageStart = "[page]";
    private const string PageEnd = "[end]";

    /// <summary>The pages, or none; the description proper ends at <paramref name="descriptionEnd"/>.</summary>
    public static List<string>? GetPages(string description, out int descriptionEnd)
    {
        int mark = description.IndexOf(PreviewMark, StringComparison.Ordinal);
        if (mark < 0)
        {
            descriptionEnd = description.Length;
            return null;
        }

        descriptionEnd = mark;
        List<string>? pages = null;
        int position = mark + PreviewMark.Length;
        while (true)
        {
            int start = description.IndexOf(PageStart, position, StringComparison.Ordinal);
            int end = start < 0 ? -1 : description.IndexOf(PageEnd, start, StringComparison.Ordinal);
            if (end < 0)
            {
                return pages;
            }

            pages ??= new List<string>();
            pages.Add(description[(start + PageStart.Length)..end]);
            position = end;
        }
    }
}
