using VL2.Database;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Profiles;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Sends statistics about the ends of battles, so that owners of servers see which maps, heroes and cards win.</summary>
internal static class BattleAnalytics
{
    /// <summary>Sends how often the player has used each hotkey, as a single event for the whole match.</summary>
    public static void SendHotkeys(Hotkeys keys)
    {
        if (keys.mostUsed.Any()) AnalyticsManager.SendEvent("hotkey", keys.mostUsed.Select(use => ($"{use.Key}", $"{use.Value}")));
    }

    public static void Report(PlayedMatch match, LocalStatus outcome)
    {
        if (match.me is not { isKnown: true } me) return;
        var hero = me.FindHero();
        var cards = me.skills?.Select(card => SkillsManager.GetSkill(card.clientId)) ?? hero.startSkills;
        AnalyticsManager.SendEvent("battle_end",
        [
            ("map", match.pack == null ? match.FindMap()?.name ?? "" : "own"), // names of the players' own maps are private
            ("kind", $"{match.type}"), ("outcome", $"{outcome}"), ("seconds", $"{(int)match.GetSeconds()}"), ("hero", hero.name),
            .. cards.OfType<HeroEquipSkillHeader>().Select((card, slot) => ($"card_{slot + 1}", card.name)),
        ]);
    }
}
