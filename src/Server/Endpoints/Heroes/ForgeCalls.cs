using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The forge makes artifacts from gold and shards, one at a time.</summary>
public static class ForgeCalls
{
    public static ForgeExtendedResponseTO Create(CallContext context, CreateArtifactRequestTO request)
    {
        var (forge, rules) = (context.person.forge, context.economy.gear.forge);
        var (slotType, rarity) = ((ArtifactSlotType)request.type, (HeroInventoryItemRarity)request.rarity);
        if (slotType is not (ArtifactSlotType.Weapon or ArtifactSlotType.Shield or ArtifactSlotType.Amulet) || !Enum.IsDefined(rarity))
            throw new RefusedException(ErrorCode.VALIDATION, "There is no such artifact");
        if (forge.order != null) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The forge is already making an artifact");
        if (rarity > rules.GetBest(forge.level))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, $"The forge needs level {request.rarity + 1} first");
        if (!context.CanMake(slotType, rarity))
            throw new RefusedException(ErrorCode.ALREADY_HAVE, "The player already has all artifacts of this kind");
        var shards = context.person.shards.GetValueOrDefault(request.rarity) - rules.shards;
        if (shards < 0) throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {rules.shards} shards");
        context.Pay([new Gold { count = rules.GetGold(forge.level, rarity) }]);
        context.person.shards[request.rarity] = shards;
        forge.order = new() { rarity = rarity, slotType = slotType, endsAt = context.now + rules.GetSeconds(forge.level) * 1000L };
        return Show(context);
    }

    /// <summary>Finishes the current artifact at once, for gems. Otherwise it finishes by itself, without a call.</summary>
    public static ForgeExtendedResponseTO SpeedUp(CallContext context)
    {
        var order = GetOrder(context);
        context.Pay(context.GetWaitPrice(order.endsAt));
        order.endsAt = long.Min(order.endsAt, context.now);
        context.FinishArtifact();
        return Show(context);
    }

    /// <returns>The forge, with the finished artifact.</returns>
    public static ForgeExtendedResponseTO Take(CallContext context)
    {
        var (made, person) = (GetOrder(context).made, context.person);
        if (made == 0) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "It isn't ready yet");
        var unworn = person.gear.Where(item => context.server.records.gear.Find(item.Key, person.forged) is ArtifactInfo).Sum(item => item.Value);
        if (unworn >= GetPlaces(context))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The store for unused artifacts is full");
        context.Store(made);
        person.forge.order = null;
        var answer = Show(context);
        answer.readyArtifact = new() { id = made, clientId = made, sprayPrice = 1 };
        return answer;
    }

    /// <summary>Takes apart an artifact that no hero wears.</summary>
    public static DecomposeArtifactResponseTO Decompose(CallContext context, InventorySprayTO request)
    {
        if (context.FindGear((int)request.id) is not ArtifactInfo artifact)
            throw new RefusedException(ErrorCode.VALIDATION, "This isn't an artifact");
        context.TakeStored(artifact.clientId);
        if (!context.Owns(artifact.clientId)) context.person.gearKinds.Remove(artifact.clientId); // so that it can be made and won again
        context.person.forged.RemoveAll(forged => forged.clientId == artifact.clientId);
        var shards = context.person.shards; // stored without Grant, which turns shards without use into gold
        shards[(int)artifact.rarity] = shards.GetValueOrDefault((int)artifact.rarity) + 1;
        return new() { shardsCount = 1, shardsRarity = (int)artifact.rarity };
    }

    public static ForgeExtendedResponseTO BuyPlace(CallContext context)
    {
        context.Pay([new Gold { count = GetPlacePrice(context) }]);
        context.person.forge.placesBought++;
        return Show(context);
    }

    public static ForgeExtendedResponseTO Upgrade(CallContext context)
    {
        var (person, rules) = (context.person, context.economy.gear.forge);
        var glyphs = person.glyphs - person.forge.level * rules.levelGlyphs;
        if (person.forge.level >= rules.levels) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The forge has no higher level");
        if (glyphs < 0) throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {person.forge.level * rules.levelGlyphs} glyphs");
        person.glyphs = glyphs;
        person.forge.level++;
        return Show(context);
    }

    internal static ForgeExtendedResponseTO Show(CallContext context)
    {
        var (person, forge) = (context.person, context.person.forge);
        return new()
        {
            level = forge.level,
            glyphs = person.glyphs,
            shards = [.. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => person.shards.GetValueOrDefault((int)rarity))],
            places = GetPlaces(context),
            nextPlacePrice = GetPlacePrice(context),
            buildingArtifact = forge.order is { } order ? new()
            {
                rarity = (int)order.rarity,
                type = (int)order.slotType,
                buildEndSeconds = Calendar.CountSeconds(context.now, order.endsAt),
            } : null,
            readyArtifact = forge.order is { made: > 0 } done ? new() { clientId = done.made, sprayPrice = 1 } : null,
            leftChest = forge.chestReadyAt > 0 ? new() { readySeconds = Calendar.CountSeconds(context.now, forge.chestReadyAt) } : null,
        };
    }

    private static int GetPlacePrice(CallContext context)
        => RisingPrice.Next(context.economy.gear.forge.placeGold, context.person.forge.placesBought);

    private static int GetPlaces(CallContext context) => context.economy.gear.forge.places + context.person.forge.placesBought;

    private static ForgeState.ForgeOrder GetOrder(CallContext context)
        => context.person.forge.order ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The forge isn't making anything");
}

/// <summary>The smith turns a simple chest into a better one. He has room for one at a time.</summary>
public static class ChestUpgradeCalls
{
    /// <param name="request">Contains the index of one of the chests that wait to be opened.</param>
    public static void Leave(CallContext context, IdTO request)
    {
        var (chests, forge, rules) = (context.person.chests, context.person.forge, context.economy.gear.forge.chest);
        if (!context.person.HasOpened(context.economy, FeatureId.Forge))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player hasn't unlocked the smith yet");
        if (request.id < 0 || request.id >= chests.Count) throw new RefusedException(ErrorCode.NOT_FOUND, "The player has no such chest");
        if (chests[(int)request.id] != rules.takes) throw new RefusedException(ErrorCode.VALIDATION, $"The smith only takes a {rules.takes}");
        if (forge.chestReadyAt > 0) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The smith has a chest already");
        chests.RemoveAt((int)request.id);
        forge.chestReadyAt = context.now + rules.hours * Calendar.Hour;
    }

    /// <summary>Opens the smith's chest. While it isn't ready, this costs gems, and the request has to confirm the payment.</summary>
    public static DropItemResponseTO Open(CallContext context, OpenChestTO request)
    {
        if (!request.byGems && context.person.forge.chestReadyAt > context.now)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "It isn't ready yet");
        return OpenNow(context);
    }

    public static DropItemResponseTO OpenNow(CallContext context)
    {
        var forge = context.person.forge;
        if (forge.chestReadyAt == 0) throw new RefusedException(ErrorCode.NOT_FOUND, "The smith has no chest");
        context.Pay(context.GetWaitPrice(forge.chestReadyAt));
        forge.chestReadyAt = 0;
        return context.Grant([new Chest { kind = context.economy.gear.forge.chest.gives }]);
    }
}
