namespace Emberwold;

/// <summary>On an object with a keypad: knows what has to be typed.</summary>
public interface ICodeProvider
{
    string Code { get; }
}
