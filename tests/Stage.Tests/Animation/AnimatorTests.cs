using Stage.Animation;
using Stage.Scene;

namespace Stage.Tests.Animation;

public class AnimatorTests
{
    private readonly FrameLoop loop = new();
    private readonly List<string> told = [];

    [Fact]
    public void AnimatorEntersNextStateAndReportsAllMoments()
    {
        var animator = loop.root.Add(new Node()).Add(new Animator(new AnimationController()
            .Add(new State("Sit", 1, loop: true))
            .Add(new State("Fly", 1, next: "Sit")
            {
                onEnter = _ => told.Add("off"),
                moments = [(0.5f, _ => told.Add("half")), (0.9f, _ => told.Add("nearly"))],
            })));
        loop.Step(0.1f);
        Assert.Equal("Sit", animator.state!.name);

        animator.Play("Fly");
        loop.Step(0.6f);
        Assert.Equal(["off", "half"], told);
        animator.Play("Sit");
        Assert.Equal(["off", "half", "nearly"], told);

        animator.Play("Fly");
        loop.Step(1);
        Assert.Equal("Sit", animator.state!.name);
    }
}
