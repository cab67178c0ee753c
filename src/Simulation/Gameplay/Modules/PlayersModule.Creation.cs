using KX.Engine;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules;

/// <summary>Seats the players. Their colours lead them to their places on the map.</summary>
public sealed partial class PlayersModule
{
    public override void OnLoadBegin()
    {
        if (battle.map.environment.customRulesConfig.customRules is { Length: > 0 } rules)
            battle.values.mapCustomRulesIndex = battle.random.GetInt(0, rules.Length);
        battle.suddenDeathModule?.DrawRules();
        var seats = battle.mapHeader.players ?? [];
        battle.currentState.players.Allocate(seats.Length + 2);
        battle.currentState.lastActions.Allocate((seats.Length + 2) * battle.map.points.list.Count);
        players = [.. seats.Select(CreatePlayer)];
        neutral = new(battle, seats.Length, battle.setup.neutralPlayer, neutralRace);
        spectator = new(battle, seats.Length + 1, CreateSpectatorInfo(), neutralRace);
        allPlayers = [.. players, neutral, spectator];
        teams = [.. Enum.GetValues<Team>().Where(team => team != Team.None).Select(team => Array.FindAll(players, player => player.team == team))];
        FindLocalPlayers();
    }

    public override void OnLoadEnd()
    {
        armies.Count();
        foreach (var player in allPlayers) player.OnLateInit();
    }

    private RaceInfo neutralRace => battle.mapHeader.neutralRace
        ?? throw new InvalidOperationException($"Map {battle.mapHeader.mapId} has no race for the neutral side");

    /// <summary>A seat that nobody has taken gets a player who does nothing.</summary>
    private Player CreatePlayer(PlayerData seat, int index)
    {
        var info = seat.player ?? throw new InvalidOperationException($"Seat {index} of map {battle.mapHeader.mapId} has no colour");
        var connection = Array.Find(battle.setup.matchingResult.connectedPlayers, player => player.info.color == info.color);
        if (connection == null) Log.Error($"Player was not found with color: {info.color}");
        var hero = connection == null ? null : FindHero(seat, connection.user.hero);
        var team = battle.parameters.common.mode == Mode.FFA ? (Team)(index + 1) : seat.team;
        var complexity = connection is { isBot: true } ? FindComplexity(seat, connection.botConfigId) : null;
        return new(battle, index, info, seat.race ?? hero?.race ?? neutralRace, team, connection, hero, complexity);
    }

    /// <summary>As was agreed for this player, or as the map says for the seat, or else as usual at this difficulty.</summary>
    private AIComplexityInfo? FindComplexity(PlayerData seat, int botConfigId)
    {
        if (botConfigId != 0 && battle.setup.aiComplexities.FirstOrDefault(info => info.id == botConfigId) is { } agreed) return agreed;
        var complexity = battle.setup.matchingParameters.aiComplexity;
        var own = seat.GetComplexityInfo(complexity, battle.random);
        if (own.aiComplexity != AIComplexity.Any) complexity = own.aiComplexity;
        var usual = battle.setup.aiComplexities.Where(info => info.GetAlgorithm() == battle.mapHeader.aiAlgorithm).ToList();
        return own.aiComplexityInfo ?? usual.Find(info => info.complexity == complexity) ?? usual.FirstOrDefault();
    }

    /// <summary>
    /// A map can give a hero to a seat, whoever sits there, and skills to the hero. The cards lie in the first slots; the talent and all
    /// its forms follow. Whoever learns to play has one card at most.
    /// </summary>
    private HeroInfo? FindHero(PlayerData seat, Matching.HeroChoice choice)
    {
        if (battle.setup.findHero(seat.hero?.clientId ?? choice.clientId, choice.level) is not { } found) return null;
        var hero = DataAsset.Instantiate(found);
        hero.talent = battle.setup.isLesson ? null : FindTalent(found, choice);
        var slots = choice.skills == null ? found.startSkills.Select(card => card.skill).ToList() : [.. choice.skills.Select(FindSkill)];
        if (battle.setup.isLesson) slots = [.. slots.Take(1).Where(card => card != null)];
        foreach (var own in seat.skillReplacement.replacementItems ?? [])
        {
            if (own.onlyInLesson && !battle.setup.isLesson) continue;
            Extend(slots, own.slotType.GetIndex() + 1);
            slots[own.slotType.GetIndex()] = own.skill?.GetLevelInfo(own.level) ?? own.skill?.skill;
        }
        if (hero.talent != null)
        {
            Extend(slots, SkillsModule.TalentSlot);
            slots.AddRange([hero.talent.GetLevelInfo(int.Max(choice.talent.level, 1)), .. hero.talent.variants.Select(variant => variant.skill)]);
        }
        hero.skills = [.. slots];
        return hero;
    }

    /// <summary>Whoever has chosen neither cards nor a talent comes with the first one.</summary>
    private static HeroTalentSkillHeader? FindTalent(HeroInfo hero, Matching.HeroChoice choice)
        => choice is { skills: null, talent.clientId: 0 } ? hero.GetFirstTalent()
            : hero.talentSkills?.FirstOrDefault(talent => talent.skill?.clientId == choice.talent.clientId).skill;

    private static void Extend(List<SlotSkillInfo?> slots, int count)
    {
        while (slots.Count < count) slots.Add(null);
    }

    /// <summary>A card that doesn't exist leaves its slot empty.</summary>
    internal SlotSkillInfo? FindSkill(Matching.SkillChoice choice)
    {
        if (choice.clientId == 0) return null;
        var card = battle.setup.findSkill(choice.clientId);
        if (card == null) Log.Error($"Cannot find skill with id {choice.clientId} for equip");
        return battle.setup.startParameters.ignoreCardsUpgrade ? card?.GetLastLevelInfo() : card?.GetLevelInfo(choice.level);
    }

    private PlayerInfo CreateSpectatorInfo()
    {
        var info = DataAsset.Instantiate(battle.setup.neutralPlayer);
        info.isNeutral = false;
        return info;
    }
}
