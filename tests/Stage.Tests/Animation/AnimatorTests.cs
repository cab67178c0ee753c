using Stage.Animation;
using Stage.Scene;

namespace Stage.Tests.Animation;

public class AnimatorTests
{
    private readonly FrameLoop loop = new();
    private readonly List<string> told = [];

    private Animator Animate(Controller controller) => loop.root.Add(new Node()).Add(new Animator(controller));

    [Fact]
    public void FollowsTriggersAndEndsAndLosesNoNotice()
    {
        var animator = Animate(new Controller()
            .Trigger("Go", "Fly")
            .When(it => it.GetInteger("Level") > 2, "Rest", from: "Sit")
            .Add(new State("Sit", 1, loop: true))
            .Add(new State("Fly", 1, next: "Sit")
            {
                onEnter = _ => told.Add("off"),
                onExit = _ => told.Add("over"),
                moments = [(0.5f, _ => told.Add("half")), (0.9f, _ => told.Add("nearly"))],
            })
            .Add(new State("Rest", 1)));
        loop.Step(0.1f);
        animator.SetTrigger("Go");
        loop.Step(0.1f);
        loop.Step(0.6f);
        Assert.Equal(["off", "half"], told);

        animator.Play("Sit");
        Assert.Equal(["off", "half", "nearly", "over"], told);
        animator.SetInteger("Level", 3);
        loop.Step(0.1f);
        Assert.Equal("Rest", animator.state!.name);
    }
}
