namespace Emberwold.Engine;

internal struct ViewBlock
{
    public const int Binding = 0;
}
