/*
 * Lists the values of a look's Headgear, apart from Hat; None is the default.
 */
namespace Emberwold.ContentBuilder;

public enum Headgear
{
    None,
    Hat,
    Cap,
    KnittedCap,
    Helmet,
    Hood,
}
