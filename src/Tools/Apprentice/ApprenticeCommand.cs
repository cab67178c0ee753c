using KX.Engine;
using KX.NN;
using Tools.League;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.AI.Impl;

namespace Tools.Apprentice;

internal sealed class ApprenticeCommand : ICommand
{
    private const int Cells = 14;

    public string name => "apprentice";

    public string usage => """
        [--matches 200] [--teacher ai6-expert] [--rounds 30] [--cores 3]
            trains the neural network of the computer player "apprentice" with the decisions of players who have won a match, and writes it into
            content/data/opponents/apprentice. "league --duels" measures how good it has become
            --matches: the number of matches to learn from; --teacher: the computer player from content/data/opponents who plays them;
            --rounds: how often the network is trained with all decisions; --cores: how many matches run at the same time
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var (teacher, matches, rounds, cores) = ("ai6-expert", 200, 30, 3);
        foreach (var (option, value) in Options.Read(arguments))
        {
            if (option == "--teacher") teacher = value;
            else if (option == "--matches") matches = Options.ReadCount(option, value);
            else if (option == "--rounds") rounds = Options.ReadCount(option, value);
            else if (option == "--cores") cores = Options.ReadCount(option, value);
            else throw new UsageException($"There is no option \"{option}\"");
        }
        var examples = Watch(OpponentDuels.Find(teacher), matches, cores);
        Learn(examples.sending, "sending", NeuralInputs.SendInputs, rounds);
        Learn(examples.share, "share", NeuralInputs.SendInputs, rounds);
        Learn(examples.building, "building", NeuralInputs.BuildInputs, rounds);
        return 0;
    }

    private static TrainingExamples Watch(AIComplexityInfo teacher, int matches, int cores)
    {
        var options = new LeagueOptions
        {
            maps = DatabaseManager.GetFiltered<MapHeader>(map => map is { isForFreePlay: true, pack: null, players.Length: 2 }), cores = cores,
        };
        var all = new TrainingExamples();
        var seen = options.RunAll(
            [.. Enumerable.Range(0, matches)
                .Select(match => options.Make(options.maps[match % options.maps.Count], match, teacher.complexity, [teacher, teacher]))],
            match => match.PlayToTheEnd(battle => new DecisionRecorder(battle)).GetModule<DecisionRecorder>()!.ofWinners.ToList());
        foreach (var examples in seen.SelectMany(notes => notes)) all.Add(examples);
        return all;
    }

    private static void Learn(NetworkExamples examples, string subject, int inputs, int rounds)
    {
        int[] layers = [inputs, Cells, 1];
        var network = new Neural(layers, seed: 1, ActivatorFunction.Sig);
        var error = examples.Train(network, rounds, quickness: 0.1f);
        Console.WriteLine($"{subject,-10}{examples.count,9} examples, average error {error:0.000}");
        File.WriteAllText(Path.Combine(ContentFolder.Of("data"), OpponentDuels.Folder, "apprentice", $"{subject}.json"),
            RecordWriter.Write(NeuralMemory.Of(network, layers)));
    }
}
