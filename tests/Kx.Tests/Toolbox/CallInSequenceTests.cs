/*
 * Checks Utilities.CallInSequence, which runs a step for each item and calls back once when all
 * have reported. With waitPrevious a step begins only after the one before it has reported;
 * without it, all begin at once. Later writes the item to heard and stores its report in reports,
 * so that a test can report when and as often as it likes, and Done marks the final callback in
 * heard.
 */
using KX;
using KX.Engine;

namespace Kx.Tests.Toolbox;

public class CallInSequenceTests
{
    private readonly List<string> heard = [];
    private readonly List<Action> reports = [];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutItemsItCallsBackAtOnce(bool waitPrevious)
    {
        // The cast supplies the item type, which a bare null does not have.
        Utilities.CallInSequence(Done, (IEnumerable<string>?)null, Later, waitPrevious);
        Utilities.CallInSequence<string>(Done, waitPrevious, Later);
        Assert.Equal(["done", "done"], heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void StepsThatReportAtOnceEndWithinTheCall(bool waitPrevious)
    {
        // The null item gets no step and is not waited for, so two reports are enough for the end.
        Utilities.CallInSequence(Done, ["a", null, "b"], (item, report) => { heard.Add(item!); report(); }, waitPrevious);
        Assert.Equal(["a", "b", "done"], heard);
    }

    [Fact]
    public void WaitingStepsBeginWhenThePreviousOneHasReported()
    {
        Utilities.CallInSequence(Done, true, Later, "a", "b");
        Assert.Equal(["a"], heard);
        reports[0]();
        Assert.Equal(["a", "b"], heard);
        reports[1]();
        Assert.Equal(["a", "b", "done"], heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SurplusReportsNeitherStandForOtherItemsNorCallBackAgain(bool waitPrevious)
    {
        Utilities.CallInSequence(Done, waitPrevious, Later, "a", "b");
        reports[0]();
        // When waiting, the first report has already begun "b", and this repeat must not count as
        // the report of "b". The same holds when both steps began at once.
        reports[0]();
        Assert.Equal(["a", "b"], heard);
        reports[1]();
        // The end has been reached already, so this must not add a second "done".
        reports[1]();
        Assert.Equal(["a", "b", "done"], heard);
    }

    [Fact]
    public void ABrokenCollectionIsLoggedAndReachesTheCaller()
    {
        var lines = new List<string>();
        void Keep(LogLevel level, string text, Exception? error) => lines.Add($"{level}: {text}");
        Log.Written += Keep;
        Assert.Throws<InvalidOperationException>(() => Utilities.CallInSequence(Done, Broken(), Later, false));
        Log.Written -= Keep;
        // The logged text gives the message of the error and then the items read before it, one on
        // each line.
        Assert.Equal(["Warning: Exception caught while iterating the collection: torn\na\n"], lines);

        // An iterator runs only as it is enumerated, so the error comes after "a" has been handed
        // out and not when Broken is called.
        static IEnumerable<string> Broken()
        {
            yield return "a";
            throw new InvalidOperationException("torn");
        }
    }

    private void Done() => heard.Add("done");

    private void Later(string item, Action report)
    {
        heard.Add(item);
        reports.Add(report);
    }
}
