using Stage.Texts;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Says whose a look is, which people want to know before they pay for it.</summary>
public static class LookOwner
{
    public static void SayWhose(this TextComponent text, ProfileSkin look)
    {
        if (look.type == SkinsType.Heroes) text.SetText("Look|OfHero", Localization.Get(look.hero.info!.GetTitle()));
        else text.SetText("Look|OfOnePeople", Localization.Get(look.hero.info!.race!.GetTitle()));
    }
}
