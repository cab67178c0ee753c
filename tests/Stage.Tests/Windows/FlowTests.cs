using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Flows;

namespace Stage.Tests.Windows;

public class FlowTests
{
    private readonly Driver driver = new();

    static FlowTests()
    {
        FlowTable.Add(nameof(Start), nameof(Next), 1, 2);
        FlowTable.Add(nameof(Start), nameof(Question), 1, 3);
        FlowTable.Add(nameof(Question), nameof(Answer), 4, 5);
    }

    private abstract class Plain : LayoutWindow
    {
        protected override void BuildLayout(Ui ui) { }
    }

    private sealed class Start : Plain
    {
        public string text = "";
        public Next? FlowNext(bool hide, bool wait, Action<Next>? onInstance = null) => Flow(hide, wait, next => next.text = "passed", onInstance);
        public Question? FlowFunctionQuestion(bool wait, Action<FunctionRoutes<Question>> onEnd) => FlowFunction(wait, wait, onEnd);
        public Answer? FlowNowhere() => Flow<Answer>();
    }

    private sealed class Next : Plain
    {
        public string text = "";
    }

    private sealed class Question : Plain
    {
        public Answer? FlowHideAnswer() => Flow<Answer>(hide: true);
    }

    private sealed class Answer : Plain
    {
        public void End(string how, bool reusable = false)
        {
            if (how == "stay") FlowFunctionReturn(reusable, 7);
            else if (how == "hide") FlowHideFunctionReturn(reusable, 7);
            else FlowWaitHideFunctionReturn(reusable, 7);
        }
    }

    [Fact]
    public void GoesOnWithParametersAndRecordsTheWay()
    {
        var start = WindowSystem.Show<Start>()!;
        var next = start.FlowNext(hide: false, wait: false)!;
        Assert.Equal(("passed", 1u, 2u, false), (next.text, next.arrival!.edge.from, next.arrival.edge.to, next.arrival.hidesSource));
        Assert.True(start.isOnScreen);
        Assert.Throws<InvalidOperationException>(start.FlowNowhere);
    }

    [Fact]
    public void ShowsTheNextWindowOnlyWhenThisOneIsGone()
    {
        var start = WindowSystem.Show<Start>()!;
        driver.Settle();
        Next? next = null;
        Assert.Null(start.FlowNext(hide: true, wait: true, instance => next = instance));
        Assert.Null(next);
        driver.Settle();
        Assert.Equal([next], WindowSystem.Windows);
    }

    [Fact]
    public void LeadsBackToTheWindowThatHidItself()
    {
        var start = WindowSystem.Show<Start>(start => start.text = "as before")!;
        var next = start.FlowNext(hide: true, wait: false)!;
        driver.Settle();
        next.ShowPrevious();
        Assert.Equal("as before", WindowSystem.Find<Start>()!.text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void StaysWhenTheNextWindowIsRefused(bool wait)
    {
        var start = WindowSystem.Show<Start>()!;
        WindowSystem.AddShowValidation(window => window is not Next);
        Assert.Null(start.FlowNext(hide: true, wait));
        driver.Settle();
        Assert.True(WindowSystem.IsOpen<Start>());
    }

    [Theory]
    [InlineData("stay", true, "7")]
    [InlineData("hide", false, "7")]
    [InlineData("wait", false, "")] // not before it is hidden
    public void AFunctionReportsItsExitThroughAllItsWindows(string how, bool staysOpen, string exitsAtOnce)
    {
        var exits = new List<int>();
        var question = WindowSystem.Show<Start>()!.FlowFunctionQuestion(false, routes => exits.Add(routes.exit))!;
        var answer = question.FlowHideAnswer()!;
        answer.End(how);
        Assert.Equal((staysOpen, exitsAtOnce), (answer.isOnScreen, string.Join(" ", exits)));
        driver.Run(1);
        answer.End("stay");
        Assert.Equal([7], exits);
    }

    [Fact]
    public void AReusableCallCanEndAgain()
    {
        var exits = 0;
        var answer = WindowSystem.Show<Answer>(onFunctionEnds: _ => exits++)!;
        answer.End("stay", reusable: true);
        answer.End("stay");
        answer.End("stay");
        Assert.Equal(2, exits);
    }

    [Fact]
    public void AFunctionBeginsWhenItsCallerIsGone()
    {
        var start = WindowSystem.Show<Start>()!;
        Question? window = null;
        Assert.Null(start.FlowFunctionQuestion(true, routes => window = routes.window));
        driver.Settle();
        var question = WindowSystem.Find<Question>()!;
        question.FlowHideAnswer()!.End("hide");
        Assert.Same(question, window);
    }
}
