using System.Reflection;
using Stage.Testing;
using VL2.Gallery;
using VL2.Online;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Game.Tests;

/// <summary>
/// Runs the tests of a project, each of them as if on a new computer, whatever the previous test has left behind. The tests themselves needn't take
/// care of that.
/// </summary>
public sealed class IsolatedTestFramework(IMessageSink messages) : XunitTestFramework(messages)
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

    /// <summary>Reacts to the start of each test, on the test's own thread and before its class is created.</summary>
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
            NoNetwork.Use(); // for requests that the previous test's game still sends while it ends
            GameReset.Forget();
            ConnectionClock.source = Driver.clock = new();
        }
    }
}
