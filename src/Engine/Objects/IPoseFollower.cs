namespace Emberwold.Engine;

/// <summary>Is told when the world pose of a transform may have changed, once until somebody reads that pose.</summary>
internal interface IPoseFollower
{
    void NoteMove();
}
