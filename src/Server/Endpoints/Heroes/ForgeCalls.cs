using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The forge makes artifacts from gold and shards, one at a time.</summary>
public static class ForgeCalls
{
    public static ForgeExtendedResponseTO Create(Turn turn, CreateArtifactRequestTO request)
    {
        var (work, rules) = (turn.person.forge, turn.economy.gear.forge);
        var (slotType, rarity) = ((ArtifactSlotType)request.type, (HeroInventoryItemRarity)request.rarity);
        if (slotType is not (ArtifactSlotType.Weapon or ArtifactSlotType.Shield or ArtifactSlotType.Amulet) || !Enum.IsDefined(rarity))
            throw new Refusal(ErrorCode.VALIDATION, "There is no such artifact");
        if (work.order != null) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The forge has something to do already");
        if (rarity > rules.GetBest(work.level)) throw new Refusal(ErrorCode.NOT_AVAILABLE, $"The forge needs level {request.rarity + 1} first");
        if (!turn.CanMake(slotType, rarity)) throw new Refusal(ErrorCode.ALREADY_HAVE, "The person has all of these");
        var shards = turn.person.shards.GetValueOrDefault(request.rarity) - rules.shards;
        if (shards < 0) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {rules.shards} shards");
        turn.Pay([new Gold { count = rules.GetGold(work.level, rarity) }]);
        turn.person.shards[request.rarity] = shards;
        work.order = new() { rarity = rarity, slotType = slotType, endsAt = turn.now + rules.GetSeconds(work.level) * 1000L };
        return Show(turn);
    }

    /// <summary>Finishes the current artifact at once, for gems. Otherwise it finishes by itself, without a call.</summary>
    public static ForgeExtendedResponseTO SpeedUp(Turn turn)
    {
        var order = GetOrder(turn);
        turn.Pay(turn.GetWaitPrice(order.endsAt));
        order.endsAt = long.Min(order.endsAt, turn.now);
        turn.FinishArtifact();
        return Show(turn);
    }

    /// <returns>The forge, with the finished artifact.</returns>
    public static ForgeExtendedResponseTO Take(Turn turn)
    {
        var (made, person) = (GetOrder(turn).made, turn.person);
        if (made == 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "It isn't ready yet");
        var unworn = person.gear.Where(item => turn.server.records.gear.Find(item.Key, person.forged) is ArtifactInfo).Sum(item => item.Value);
        if (unworn >= GetPlaces(turn)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "There is no room for another artifact that nobody wears");
        turn.Store(made);
        person.forge.order = null;
        var answer = Show(turn);
        answer.readyArtifact = new() { id = made, clientId = made, sprayPrice = 1 };
        return answer;
    }

    /// <summary>Takes apart an artifact that no hero wears.</summary>
    public static DecomposeArtifactResponseTO Decompose(Turn turn, InventorySprayTO request)
    {
        if (turn.FindGear((int)request.id) is not ArtifactInfo artifact) throw new Refusal(ErrorCode.VALIDATION, "This is no artifact");
        turn.TakeStored(artifact.clientId);
        if (!turn.Owns(artifact.clientId)) turn.person.gearKinds.Remove(artifact.clientId); // so that it can be made and won again
        turn.person.forged.RemoveAll(forged => forged.clientId == artifact.clientId);
        var shards = turn.person.shards; // stored without Grant, which turns shards without use into gold
        shards[(int)artifact.rarity] = shards.GetValueOrDefault((int)artifact.rarity) + 1;
        return new() { shardsCount = 1, shardsRarity = (int)artifact.rarity };
    }

    public static ForgeExtendedResponseTO BuyPlace(Turn turn)
    {
        turn.Pay([new Gold { count = GetPlacePrice(turn) }]);
        turn.person.forge.placesBought++;
        return Show(turn);
    }

    public static ForgeExtendedResponseTO Upgrade(Turn turn)
    {
        var (person, rules) = (turn.person, turn.economy.gear.forge);
        var glyphs = person.glyphs - person.forge.level * rules.levelGlyphs;
        if (person.forge.level >= rules.levels) throw new Refusal(ErrorCode.NOT_AVAILABLE, "It has no higher level");
        if (glyphs < 0) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {person.forge.level * rules.levelGlyphs} glyphs");
        person.glyphs = glyphs;
        person.forge.level++;
        return Show(turn);
    }

    internal static ForgeExtendedResponseTO Show(Turn turn)
    {
        var (person, work) = (turn.person, turn.person.forge);
        return new()
        {
            level = work.level,
            glyphs = person.glyphs,
            shards = [.. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => person.shards.GetValueOrDefault((int)rarity))],
            places = GetPlaces(turn),
            nextPlacePrice = GetPlacePrice(turn),
            buildingArtifact = work.order is { } order ? new()
            {
                rarity = (int)order.rarity,
                type = (int)order.slotType,
                buildEndSeconds = Calendar.CountSeconds(turn.now, order.endsAt),
            } : null,
            readyArtifact = work.order is { made: > 0 } done ? new() { clientId = done.made, sprayPrice = 1 } : null,
            leftChest = work.chestReadyAt > 0 ? new() { readySeconds = Calendar.CountSeconds(turn.now, work.chestReadyAt) } : null,
        };
    }

    private static int GetPlacePrice(Turn turn) => RisingPrice.Next(turn.economy.gear.forge.placeGold, turn.person.forge.placesBought);

    private static int GetPlaces(Turn turn) => turn.economy.gear.forge.places + turn.person.forge.placesBought;

    private static ForgeWork.Order GetOrder(Turn turn)
        => turn.person.forge.order ?? throw new Refusal(ErrorCode.NOT_FOUND, "The forge makes nothing");
}

/// <summary>The smith turns a simple chest into a better one. He has room for one at a time.</summary>
public static class LeftChestCalls
{
    /// <param name="request">Contains the index of one of the chests that wait to be opened.</param>
    public static void Leave(Turn turn, IdTO request)
    {
        var (chests, work, rules) = (turn.person.chests, turn.person.forge, turn.economy.gear.forge.chest);
        if (!turn.person.HasOpened(turn.economy, FeatureId.Forge)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The smith isn't open to them yet");
        if (request.id < 0 || request.id >= chests.Count) throw new Refusal(ErrorCode.NOT_FOUND, "No chest waits there");
        if (chests[(int)request.id] != rules.takes) throw new Refusal(ErrorCode.VALIDATION, $"The smith only takes a {rules.takes}");
        if (work.chestReadyAt > 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The smith has a chest already");
        chests.RemoveAt((int)request.id);
        work.chestReadyAt = turn.now + rules.hours * Calendar.Hour;
    }

    /// <summary>Opens the smith's chest. While it isn't ready, this costs gems, and the request has to confirm the payment.</summary>
    public static DropItemResponseTO Open(Turn turn, OpenChestTO request)
    {
        if (!request.byGems && turn.person.forge.chestReadyAt > turn.now) throw new Refusal(ErrorCode.NOT_AVAILABLE, "It isn't ready yet");
        return OpenNow(turn);
    }

    public static DropItemResponseTO OpenNow(Turn turn)
    {
        var work = turn.person.forge;
        if (work.chestReadyAt == 0) throw new Refusal(ErrorCode.NOT_FOUND, "The smith has no chest");
        turn.Pay(turn.GetWaitPrice(work.chestReadyAt));
        work.chestReadyAt = 0;
        return turn.Grant([new Chest { kind = turn.economy.gear.forge.chest.gives }]);
    }
}
