using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Describes the gear of the player to the client: what each hero wears, and what nobody wears.</summary>
internal static class GearMapper
{
    public static HeroInventoryTO Of(CallContext context, OwnedHero hero)
    {
        var bag = new Bag(context, hero);
        WornItem[] worn = [.. bag.worn.Select(item => item.place)];
        return new()
        {
            items = worn,
            forged = [.. context.person.FindForged(worn)],
            locked = [.. bag.grid.locked.Select(cell
                => new HeroInventoryTO.LockedCell { row = cell.Key.row, column = cell.Key.column, fromLevel = cell.Value })],
            cellPrice = bag.cellPrice,
        };
    }

    public static UserItemStorageTO ShowUnworn(Person person) => new()
    {
        items = [.. person.gear.Where(item => item.Value > 0).Select(item => new UserItemStorageTO.UserItemTO
        {
            clientId = item.Key, count = item.Value, changeTs = person.gearTimes.GetValueOrDefault(item.Key),
        })],
    };
}
