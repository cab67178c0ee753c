using Bench;

switch (args)
{
    case ["battle"]: BattleBench.Run(); return 0;
    case ["drawing"]: DrawingBench.Run(); return 0;
    case ["simulation"]: SimulationBench.Run(); return 0;
    default:
        Console.Error.WriteLine("Which benchmark? There are: battle, drawing, simulation");
        return 2;
}
