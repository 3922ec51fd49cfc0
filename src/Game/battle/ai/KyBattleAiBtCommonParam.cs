/*
 * Mirrors the battle's clock and land ownership into one shared object, whose static properties
 * hand the figures to behaviour trees. CreationStep arms the setup; the first FrameStep in a
 * running battle takes the list of lands, and each later one recounts the owners. DestructionStep
 * lets go of the list.
 */
namespace Vandrix;

/// <summary>What all trees know of the battle as a whole: its time and who holds how many lands.</summary>
public sealed class KyBattleAiBtCommonParam : Singleton<KyBattleAiBtCommonParam>
{
    private enum EUpdateState { None, Setup, Running }

    /// <summary>
    /// The initial values here and below stand until the first frame of a running battle overwrites
    /// them.
    /// </summary>
    public float m_gameTime = 180;
    public int m_totalBaseCount = 5;
    public int m_captureBaseCountBlue, m_captureBaseCountRed;
    /// <summary>
    /// FrameStep leaves the levels alone: they hold 1 until they are set from outside.
    /// </summary>
    public int m_teamLevelBlue = 1, m_teamLevelRed = 1;

    /// <summary>For test scenes: the values stay as they were set.</summary>
    public bool m_isDebugNotUpdate;

    private EUpdateState m_updateState;
    private List<KyStageLand>? m_stageLandLink;

    /// <summary>The seconds that are left.</summary>
    public static float GameTime { get => Instance.m_gameTime; set => Instance.m_gameTime = value; }
    public static int TotalBaseCount { get => Instance.m_totalBaseCount; set => Instance.m_totalBaseCount = value; }
    public static int CaptureBaseCountBlue { get => Instance.m_captureBaseCountBlue; set => Instance.m_captureBaseCountBlue = value; }
    public static int CaptureBaseCountRed { get => Instance.m_captureBaseCountRed; set => Instance.m_captureBaseCountRed = value; }
    public static int TeamLevelBlue { get => Instance.m_teamLevelBlue; set => Instance.m_teamLevelBlue = value; }
    public static int TeamLevelRed { get => Instance.m_teamLevelRed; set => Instance.m_teamLevelRed = value; }

    protected override void CreationStep()
    {
        base.CreationStep();
        m_updateState = EUpdateState.Setup;
    }

    protected override void FrameStep()
    {
        // While no battle runs, the last figures stay readable instead of being cleared.
        if (m_isDebugNotUpdate || !KyBattleUtility.IsBattleRunning()) return;
        m_gameTime = KyBattleController.GameTimer;
        // The frame that takes the lands does not count them, so both counts read 0 until the next
        // frame.
        if (m_updateState == EUpdateState.Setup) TakeLands();
        else if (m_totalBaseCount > 0) CountLands();
    }

    protected override void DestructionStep()
    {
        m_stageLandLink = null;
        base.DestructionStep();
    }

    private void TakeLands()
    {
        m_stageLandLink = KyAIUtility.Lands;
        m_totalBaseCount = m_stageLandLink.Count;
        m_captureBaseCountBlue = m_captureBaseCountRed = 0;
        m_updateState = EUpdateState.Running;
    }

    private void CountLands()
    {
        // Lands change hands, so each count starts afresh. With five lands, two blue and one red,
        // the result is 2 and 1; the other two enter neither count.
        m_captureBaseCountBlue = m_captureBaseCountRed = 0;
        foreach (KyStageLand land in m_stageLandLink!)
        {
            if (land.IsOf(EGroupId.Blue)) m_captureBaseCountBlue++;
            if (land.IsOf(EGroupId.Red)) m_captureBaseCountRed++;
        }
    }
}
