using Bench;

if (args is not ["drawing"])
{
    Console.Error.WriteLine("Which benchmark? There is: drawing");
    return 2;
}
DrawingBench.Run();
return 0;
