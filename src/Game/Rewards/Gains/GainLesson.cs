using KX.Content;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Says once what something is good for that can be won.</summary>
/// <param name="name">By this it is remembered.</param>
public sealed record GainLesson(string name, PictureId picture, string text)
{
    private string key => $"Gain.Known.{name}";

    public bool isNew => SocialUtils.player.binDataRaw.Get(key) == 0;

    public void Remember() => SocialUtils.player.binDataRaw.Set(key, 1);
}
