/*
 * Gives the number of values without the caller knowing their type.
 */
namespace Emberwold;

public interface ICountProvider
{
    int Count { get; }
}
