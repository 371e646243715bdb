using Emberwold.Engine;

namespace Emberwold;

/// <summary>Faces and things in the heads of windows. The image of each lies in a frame of its own.</summary>
internal static class Photo
{
    /// <summary>Where there is no picture, there is no frame either.</summary>
    public static void Show(Image? photo, Sprite? picture)
    {
        if (photo != null)
        {
            photo.Sprite = picture;
            photo.Entity.Parent!.SetActive(picture != null);
        }
    }
}
