using System.Collections;
using System.Globalization;

namespace Vandrix;

/// <summary>A button that goes through the speeds of a replay. It starts hidden, and has one speed until it is set up.</summary>
public sealed class KyBattleGuiReplaySpeedButton : Component
{
    public TextLabel m_txtSpeedRatio = null!;

    private float[] m_ratioList = [1];
    private int m_ratioIdx;

    /// <summary>The end of the game has set the speed back.</summary>
    private bool bEnd;

    public float SpeedRatio => m_ratioList[m_ratioIdx];

    public IEnumerator SetupSpeedRatio()
    {
        while (!KyMasterDataAll.Instance.IsReady()) yield return null;
        float[] further = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_REPLAY_SPEED_RATIO) is { } row
            ? [row.param1, row.param2, row.param3, row.param4, row.param5, row.param6]
            : [];
        m_ratioList = [1, .. further.Where(static ratio => ratio > float.Epsilon)];
    }

    public void OnButton() => Apply(KyBattleController.IsGameEnded ? 0 : (m_ratioIdx + 1) % m_ratioList.Length);

    protected override void StartStep() => SceneObject.SetActive(false);

    protected override void FrameStep()
    {
        if (bEnd || !KyBattleController.IsGameEnded) return;
        bEnd = true;
        Apply(0);
    }

    private void Apply(int index)
    {
        m_ratioIdx = index;
        m_txtSpeedRatio.Text = string.Create(CultureInfo.InvariantCulture, $"×{SpeedRatio:f1}");
        KyBattleTimeScaleManager.SetReplaySpeedRatio(SpeedRatio);
    }
}
