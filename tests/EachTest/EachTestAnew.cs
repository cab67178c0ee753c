using System.Reflection;
using Stage.Testing;
using VL2.Gallery;
using VL2.Online;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Game.Tests;

/// <summary>
/// Runs the tests of a project, and lets each of them begin as on a new machine, whatever the last one has left. Nobody has to think of that in their
/// own tests.
/// </summary>
public sealed class EachTestAnew(IMessageSink messages) : XunitTestFramework(messages)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly)
        => new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink messages)
        : XunitTestFrameworkExecutor(assembly, sources, messages)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, cases, DiagnosticMessageSink, results, options);
            await runner.RunAsync();
        }
    }

    private sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink messages, IMessageSink results,
        ITestFrameworkExecutionOptions options) : XunitTestAssemblyRunner(assembly, cases, messages, results, options)
    {
        protected override IMessageBus CreateMessageBus() => new Bus(base.CreateMessageBus());

        protected override async Task BeforeTestAssemblyFinishedAsync()
        {
            await base.BeforeTestAssemblyFinishedAsync();
            Aggregator.Run(SharedRecords.Check);
        }
    }

    /// <summary>Hears that a test starts on the test's own thread, and before its class is made.</summary>
    private sealed class Bus(IMessageBus next) : IMessageBus
    {
        public bool QueueMessage(IMessageSinkMessage message)
        {
            if (message is ITestStarting) Begin();
            return next.QueueMessage(message);
        }

        public void Dispose() => next.Dispose();

        private static void Begin()
        {
            NoNetwork.Use(); // whatever the last game still asks in its end
            RunningGame.Forget();
            GameClock.source = Driver.clock = new();
        }
    }
}
