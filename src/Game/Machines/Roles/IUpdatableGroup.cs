/*
 * Steps a whole group by one call, without arguments or result.
 */
namespace Emberwold.WorldMachine;

public interface IUpdatableGroup
{
    void UpdateGroup();
}
