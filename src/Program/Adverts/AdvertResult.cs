namespace Emberwold;

/// <summary>How an advert ended.</summary>
public enum AdvertResult
{
    Failed,
    Skipped,
    Finished,
}
