using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Puts on a look that the player has just got.</summary>
internal sealed class PutOnButtonComponent : ButtonComponent
{
    /// <param name="onWorn">Called after the server has accepted the change.</param>
    public void SetInfo(ProfileSkin skin, Action onWorn)
    {
        active = skin.hero.CanPlay();
        SetText(skin.type == SkinsType.Buildings ? "Look|MoveIn" : "Look|PutOn");
        SetCallback(() => new Claim<ModelTO>(this) { request = skin.PutOn }.Start(isWorn =>
        {
            if (isWorn) onWorn();
        }));
    }
}
