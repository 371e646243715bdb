/*
 * Names three choices of beard; None is zero, hence default(Beard).
 */
namespace Emberwold.ContentBuilder;

public enum Beard
{
    None,
    Full,
    Moustache,
}
