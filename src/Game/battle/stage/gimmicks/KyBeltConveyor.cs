using System.Collections;

namespace Vandrix;

/// <summary>Carries whatever stands on it, along a line or towards its centre. Movers know its trigger by the tag.</summary>
public sealed class KyBeltConveyor : Component
{
    public const string BeltTag = "BeltConveyor";

    /// <summary>In metres a second.</summary>
    public float m_moveSpeed = 1;
    public ScrollDirection m_scrollDirection;

    /// <summary>So near its centre, nothing is drawn further in.</summary>
    public float m_CenterBlankRadius = 1.5f;

    /// <summary>Speeds and directions that it goes through, round and round.</summary>
    public ChangeBeltConveyorData[] m_changeBeltConveyorData = [];
    public PULL_PRIORITY m_priority = PULL_PRIORITY.BG;

    /// <summary>A hero that it moves may still take a land.</summary>
    public bool m_canCapture = true;

    /// <summary>It spares the heroes who wait to counter a blow.</summary>
    public bool m_isIgonoreCounterMuteki;

    /// <summary>None and Free stand for everybody.</summary>
    public EGroupId targetGroupId;

    public enum ScrollDirection { Front = 0, Back = 1, Center = 2 }

    /// <summary>The speed that it gives to what stands at a place.</summary>
    public Vector3 GetScrollVec(Vector3 stayPosition)
    {
        if (m_scrollDirection == ScrollDirection.Front) return Transform.Forward * m_moveSpeed;
        if (m_scrollDirection == ScrollDirection.Back) return -Transform.Forward * m_moveSpeed;
        Vector3 inward = (Transform.Position - stayPosition) with { Y = 0 };
        return inward.Length() <= m_CenterBlankRadius ? Vector3.Zero : inward.Normalized() * m_moveSpeed;
    }

    public bool IsTargetGroupId(int groupId) => targetGroupId is EGroupId.None or EGroupId.Free || (int)targetGroupId == groupId;

    protected override void StartStep()
    {
        if (m_changeBeltConveyorData.Length > 0) StartRoutine(ChangeBeltConveyor());
    }

    private IEnumerator ChangeBeltConveyor()
    {
        for (int i = 0; ; i = (i + 1) % m_changeBeltConveyorData.Length)
        {
            ChangeBeltConveyorData step = m_changeBeltConveyorData[i];
            m_moveSpeed = step.mSpeed;
            m_scrollDirection = step.scrollDir;
            yield return new WaitSeconds(step.waitForSec);
        }
    }

    /// <summary>One step of a belt's programme.</summary>
    [TemplateRecord]
    public sealed class ChangeBeltConveyorData
    {
        public float mSpeed;
        public ScrollDirection scrollDir;
        public float waitForSec;
    }
}
