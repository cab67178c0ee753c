using Stage.Texts;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Whoever pays for a look wants to know who will wear it.</summary>
public static class LookOwner
{
    public static void SayWhose(this TextComponent text, ProfileSkin look)
    {
        if (look.type == SkinsType.Heroes) text.SetText("Look|OfHero", Localization.Get(look.hero.info!.GetTitle()));
        else text.SetText("Look|OfOnePeople", Localization.Get(look.hero.info!.race!.GetTitle()));
    }
}
