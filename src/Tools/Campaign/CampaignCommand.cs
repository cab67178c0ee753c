using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;

namespace Tools.Campaign;

internal sealed class CampaignCommand : ICommand
{
    private const double LeastWon = 0.4, MostWon = 0.8, LeastWonPlainly = 0.9;

    public string name => "campaign";

    public string usage => """
        [--maps valley/goose-green,north/frost-fair] [--matches 50] [--plain 10] [--cores 8]
            lets a computer player take the place of the person on each map of the campaign, against others of the same difficulty, and
            prints how often it wins and how many minutes a battle takes, and the same for somebody at the lowest difficulty who only knows
            how to send, and for somebody who first builds what the map's lesson says; "!" marks what is too hard or too easy
          campaign --grown 20 [--maps ...] [--cores 8]
            lets people fight so many battles on each map whose hero is five or ten levels behind the opponents, as far as they are, or five
            levels ahead, and prints how often they win, and how often somebody does who has lost 7 of 10 battles and gained five levels
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var order = Parse(arguments);
        if (order.grown > 0) return new GrowthTable(order).Play() ? 0 : 1;
        Console.WriteLine($"{"Map",-28}{string.Concat(MapPointsModule.complexityTypes.Select(difficulty => $"{difficulty,13}"))}{"Plainly",13}{"Taught",13}");
        return order.maps.Select(map => Play(order, map)).ToList().TrueForAll(isFair => isFair) ? 0 : 1;
    }

    private static bool Play(CampaignOrder order, MapHeader map)
    {
        Console.Write($"{Options.GetName(map),-28}");
        var isFair = true;
        foreach (var difficulty in MapPointsModule.complexityTypes) isFair &= Print(order.PlayAmongEquals(map, difficulty), LeastWon, MostWon);
        isFair &= Print(order.PlayPlainly(map), LeastWonPlainly, 1);
        if (map.tutorial) isFair &= Print(order.PlayTaught(map), LeastWonPlainly, 1);
        Console.WriteLine();
        return isFair;
    }

    private static bool Print(CampaignOutcome outcome, double least, double most)
    {
        var isFair = outcome.won >= least && outcome.won <= most;
        Console.Write($"{outcome.won,7:P0}{(isFair ? ' ' : '!')}{outcome.length.TotalMinutes,5:0.0}");
        return isFair;
    }

    private static CampaignOrder Parse(string[] arguments)
    {
        var order = new CampaignOrder();
        foreach (var (option, value) in Options.Read(arguments))
        {
            order = option switch
            {
                "--maps" => order with { maps = [.. value.Split(',').Select(Options.FindMap)] },
                "--matches" => order with { matches = Options.ReadCount(option, value) },
                "--plain" => order with { plain = Options.ReadCount(option, value) },
                "--grown" => order with { grown = Options.ReadCount(option, value) },
                "--cores" => order with { cores = Options.ReadCount(option, value) },
                _ => throw new UsageException($"\"{option} {value}\" makes no sense"),
            };
        }
        return order;
    }
}
