namespace Emberwold.ContentBuilder;

/// <summary>The palette of a person: what the parts of the body and the clothes are called when they are coloured.</summary>
public static class PersonColors
{
    public const int Skin = 0;
    public const int Coat = 1;
    public const int Leather = 2;
    public const int Trousers = 3;
    public const int Boots = 4;
    public const int Hair = 5;
    public const int Hat = 6;
    public const int Scarf = 7;
    public const int Pack = 8;
    public const int Eyes = 9;
    public const int Metal = 10;
    public const int Wood = 11;
}
