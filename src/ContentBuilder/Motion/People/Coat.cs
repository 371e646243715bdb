namespace Emberwold.ContentBuilder;

/// <summary>What covers the trunk; most else is <see cref="Wear"/>.</summary>
internal enum Coat
{
    Jacket,
    Long,
    Open,
    Apron,
    Dress,
    Waistcoat,
    Pullover,
}
