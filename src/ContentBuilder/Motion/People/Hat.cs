/*
 * Lists what a look may put on the head; None is the type's default value.
 */
namespace Emberwold.ContentBuilder;

internal enum Hat
{
    None,
    Brim,
    Ranger,
    Knitted,
    FlatCap,
    EarFlaps,
    Hood,
    Headscarf,
    Miner,
    Bandana,
    Peaked,
}
