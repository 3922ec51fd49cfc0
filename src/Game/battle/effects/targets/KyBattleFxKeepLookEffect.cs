namespace Vandrix;

/// <summary>Keeps an effect turned towards something, about the vertical only.</summary>
public sealed class KyBattleFxKeepLookEffect : Component
{
    public Transform? m_lockTrans;

    public void SetUp(Transform? lockTrans) => m_lockTrans = lockTrans;

    protected override void FrameStep()
    {
        if (m_lockTrans != null) Transform.Rotation = Maths.LookRotation((m_lockTrans.Position - Transform.Position) with { Y = 0 });
    }
}
