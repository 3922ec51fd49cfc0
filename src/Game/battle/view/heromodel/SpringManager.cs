namespace Vandrix;

/// <summary>Swings a model's spring bones, after everything else that poses it.</summary>
[StepOrder(950)]
public sealed class SpringManager : Component
{
    public enum UpdateType { AfterFrame, FixedStep }

    /// <summary>Parents before their children.</summary>
    public SpringBone[] springBones = [];
    public UpdateType updateType;

    private bool updated;
    private int m_StabilizeLoopCount;

    /// <summary>The next update makes so many steps, so that a model that has just appeared is at rest.</summary>
    public void Stabilize(int loopCount) => m_StabilizeLoopCount = loopCount;

    protected override void FixedStep()
    {
        if (updateType == UpdateType.FixedStep) UpdateSprings();
    }

    protected override void AfterFrameStep()
    {
        if (updateType == UpdateType.AfterFrame || !updated) UpdateSprings();
    }

    private void UpdateSprings()
    {
        foreach (SpringBone bone in springBones) bone.Setup();
        for (int steps = Math.Max(1, m_StabilizeLoopCount); steps > 0; steps--)
            foreach (SpringBone bone in springBones) bone.UpdateSpring();
        m_StabilizeLoopCount = 0;
        updated = true;
    }
}
