/*
 * Names the cuts of a beard; default(BeardCut) is None.
 */
namespace Emberwold.ContentBuilder;

internal enum BeardCut
{
    None,
    Stubble,
    Short,
    Full,
    Long,
    Moustache,
    Walrus,
    Goatee,
}
