using Bench;

switch (args)
{
    case ["drawing"]: DrawingBench.Run(); return 0;
    case ["simulation"]: SimulationBench.Run(); return 0;
    default:
        Console.Error.WriteLine("Which benchmark? There are: drawing, simulation");
        return 2;
}
