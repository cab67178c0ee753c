/*
 * Opens two battles in which every connected player has an alternative look, so that skins can be
 * checked on many heroes at once. Open prepares teams, assigns consecutive heroes, lets Dress
 * choose the looks, and passes a callback that spreads the points among the players and sets
 * troops marching. Dress is public and changes the setup it is given, so it can also be applied to
 * other battles before they start.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Battles in which all heroes, soldiers and buildings have alternative looks.</summary>
public static class SkinScenes
{
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => [("battle/dressed/one", pictures => Open(pictures, firstHero: 1)), ("battle/dressed/two", pictures => Open(pictures, firstHero: 5))];

    /// <summary>Gives all heroes a look with visual effects, and all soldiers and buildings an alternative look.</summary>
    public static void Dress(BattleSetup setup)
    {
        // The skin is the first of the hero's items that has effects. A hero without such an item
        // makes First throw.
        foreach (var player in setup.matchingResult.connectedPlayers)
            player.user.hero = player.user.hero with
            {
                skinHeroIndex = HeroesManager.GetInfo(player.user.hero.clientId)!.skin!.items!.First(item => item.skin!.effects != null).skinIndex,
                skinUnitIndex = 1,
                skinBuildingIndex = 1,
                peoples = [.. DatabaseManager.GetFiltered<RaceInfo>().Select(race => new Matching.RaceLook(race.clientId, 1, 1))],
            };
    }

    private static MatchWithoutCountdown Open(Pictures pictures, int firstHero)
    {
        var setup = MatchScenes.PrepareTeams();
        foreach (var (place, player) in setup.matchingResult.connectedPlayers.Index())
            player.user.hero = player.user.hero with { clientId = firstHero + place };
        // Dress looks up skins by clientId, so the heroes must be assigned before it runs.
        Dress(setup);
        return new(pictures, setup, gameplay =>
        {
            var players = gameplay.battle.players.players;
            foreach (var (place, point) in gameplay.battle.gameplay.points.Index())
            {
                var owner = players[place % players.Length];
                point.SetOwner(owner);
                // The target is three places further on and wraps around: with 10 points, place 8
                // sends units to point 1.
                owner.MoveUnits([point], gameplay.battle.gameplay.points[(place + 3) % gameplay.battle.gameplay.points.Count], 0.5f);
            }
        });
    }
}
