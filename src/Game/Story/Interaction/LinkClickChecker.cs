using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Makes the links of the text beside it work: a click opens the visible text as an address, and tells the fact that the
/// link's identifier names, "Valley:flooded". A yes-or-no becomes yes, a number counts the clicks. For makers of levels: see
/// MenuYard.
/// </summary>
public sealed class LinkClickChecker : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Entity.Get<Text>()!.FindLink(pointer.Position) is not { } link)
        {
            return;
        }

        WebAddress.Open(link.VisibleText);
        string[] parts = link.Identifier.Split(':');
        if (parts.Length == 2)
        {
            DatabaseVaribleReference.GetReference(parts[0], parts[1])?.Variable?.NoteOnce();
        }
    }
}
