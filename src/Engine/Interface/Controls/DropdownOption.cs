/*
 * Holds one dropdown choice; a null picture hides the image showing it.
 */
namespace Emberwold.Engine;

public sealed class DropdownOption
{
    public string text = "";
    public Sprite? picture;
}
