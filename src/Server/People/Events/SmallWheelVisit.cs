using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Somebody at the small wheel of an event.</summary>
internal sealed class SmallWheelVisit(Turn turn, EventDays days)
{
    public readonly SmallWheel wheel = days.rules.smallWheel!;

    public bool IsLeftOut(int field) => turn.person.ReadProgress(days).leftOut.Contains(field);

    public bool IsWon(int field) => turn.person.ReadProgress(days).won.Contains(field);

    /// <summary>Once they have said what they can do without, it stays so.</summary>
    public void LeaveOut(int[] fields)
    {
        if (turn.person.ReadProgress(days).leftOut.Count > 0) throw new Refusal(ErrorCode.ALREADY_HAVE, "The wheel is ready already");
        var chosen = fields.ToHashSet();
        if (chosen.Count != wheel.exclusions || fields.Length != chosen.Count || chosen.Any(field => field < 0 || field >= wheel.fields.Length || wheel.fields[field].stays))
            throw new Refusal(ErrorCode.VALIDATION, $"Exactly {wheel.exclusions} of the prizes that can be left out have to be");
        turn.person.GetProgress(days).leftOut = chosen;
    }

    /// <returns>The field that was won. It is gone now.</returns>
    public int Spin()
    {
        if (turn.person.ReadProgress(days).leftOut.Count != wheel.exclusions) throw new Refusal(ErrorCode.NOT_AVAILABLE, "First they have to say what they can do without");
        int[] open = [.. Enumerable.Range(0, wheel.fields.Length).Where(field => !IsLeftOut(field) && !IsWon(field))];
        if (open.Length == 0) throw new Refusal(ErrorCode.ALREADY_HAVE, "Everything is won");
        turn.PayTokens(days.rules.number, wheel.tokens);
        var place = turn.chance.Next(open.Sum(field => wheel.fields[field].weight));
        var won = open.First(field => (place -= wheel.fields[field].weight) < 0);
        turn.person.GetProgress(days).won.Add(won);
        return won;
    }
}
