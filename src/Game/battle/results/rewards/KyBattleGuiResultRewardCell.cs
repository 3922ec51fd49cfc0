using System.Collections;
using System.Reactive;
using static Vandrix.TEXT_ID_COMMON;

namespace Vandrix;

/// <summary>
/// One mission in the list after a battle: its gauge grows by what the battle has added, and it is stamped when it is done.
/// </summary>
public sealed class KyBattleGuiResultRewardCell : YbComponent
{
    private const float GrowthDelay = 0.5f, GrowthTime = 1;

    public TextLabel m_txtMissionTitle = null!, m_txtDetail = null!;

    // The stamp.
    public KyTweenTarget m_twtgtGet = new();
    public KyUguiTweenGroup m_twgrpGet = new();

    public SceneObject m_goGauge = null!;
    public Image m_imgGauge = null!;
    public TextLabel m_txtValue = null!;

    // The reward.
    public KyUguiImage m_uimgRewardIcon = new();
    public Image? m_imgRewardRarity;
    public SceneObject? m_goRewardRoot;
    public TextLabel m_txtRewardInfo = null!;

    /// <summary>The time that is left.</summary>
    public TextLabel m_txtTimeLimist = null!;
    public TextLabel? m_txtTimeLimistPrefix;

    // The heading above the first mission of a kind.
    public SceneObject m_goTitle = null!;
    public TextLabel m_txtMissionType = null!, m_txtMissionTerm = null!;
    public Image m_imgMissionType = null!;

    private readonly OneShot<Unit> onMissionSubject = new();
    private EProgressState m_progressState;

    public enum EProgressState { None, WaitStart, Running, Complete, Skip }

    /// <summary>Gives one value when the mission is stamped, also to those who come later.</summary>
    public IObservable<Unit> OnMissionGet => onMissionSubject;

    public bool IsComplete() => m_progressState == EProgressState.Complete;

    public void StartProgress()
    {
        if (!IsComplete()) m_progressState = EProgressState.Running;
    }

    public void Skip()
    {
        if (!IsComplete()) m_progressState = EProgressState.Skip;
    }

    public void SetInfo(KyBattleGuiResultRewardDetail detail)
    {
        m_goTitle.SetActive(detail.IsTop);
        if (detail.IsTop) ShowHeading((MASTER_MISSION_ID)detail.GetRecordType());
        m_txtMissionTitle.Text = detail.Title;
        m_goGauge.SetActive(detail.IsCounted);
        m_txtDetail.Text = detail.Detail;
        ShowReward(detail.RewardRecordLink);
        ShowProgress(detail.CurrentValue, detail.MaxValue);
        m_txtTimeLimist.SceneObject.SetActive(detail.HasTimeLimit);
        if (detail.HasTimeLimit) m_txtTimeLimist.Text = detail.GetTimeLimitText();

        m_progressState = EProgressState.Complete;
        if (detail.CurrentValue >= detail.MaxValue) Stamp(isAtOnce: true);
        else if (detail.GetValue > 0)
        {
            m_progressState = EProgressState.WaitStart;
            StartRoutine(Grow(detail.CurrentValue, detail.MaxValue, detail.GetValue));
        }
    }

    protected override void _onAwake()
    {
        m_twtgtGet.Initialize(aIsDisableTarget: true);
        m_twgrpGet.Initialize();
        m_txtDetail.Text = "";
    }

    private void ShowHeading(MASTER_MISSION_ID type)
    {
        (m_txtMissionType.Text, m_txtMissionTerm.Text) = type switch
        {
            MASTER_MISSION_ID.TYPE_EVENT => (Text(TX_COMMON_MISSION_TYPE_EVENT), ""),
            MASTER_MISSION_ID.TYPE_TUTORIAL => (Text(TX_COMMON_MISSION_TYPE_TUTORIAL), ""),
            MASTER_MISSION_ID.TYPE_DAILY or MASTER_MISSION_ID.TYPE_RANDOM =>
                (Text(TX_COMMON_MISSION_TYPE_DAILY), Text(TX_COMMON_MISSION_UPDATE_DAILY)),
            MASTER_MISSION_ID.TYPE_WEEKLY => (Text(TX_COMMON_MISSION_TYPE_WEEKLY), Text(TX_COMMON_MISSION_UPDATE_WEEKLY)),
            _ => ("", ""),
        };
        KyBattleGuiResourceHolder.GetMissionTermTypeIcon((int)type, m_imgMissionType.Show);

        static string Text(TEXT_ID_COMMON id) => KyMasterDataText.GetText(id);
    }

    private void ShowReward(KyMasterDataRewardRecord? reward)
    {
        KyBattleGuiResourceHolder.GetIcon(KyMasterDataUtility.RewardIconDetail(reward), m_uimgRewardIcon.ImageLink!.Show);
        m_txtRewardInfo.Text = reward?.Value() ?? "";
        if (m_goRewardRoot != null) m_goRewardRoot.SetActive(m_txtRewardInfo.Text.Length > 0);
        if (m_imgRewardRarity == null) return;
        m_imgRewardRarity.Enabled = false;
        if (reward is { Type: MASTER_REWARD_ID.TYPE_CARD } && KyMasterDataCard.Instance.GetRecordById(reward.card_id) is { } card)
            KyBattleGuiResourceHolder.GetIcon(card.ImageRaritySmall(), m_imgRewardRarity.Show);
    }

    private void ShowProgress(float value, float goal)
    {
        m_txtValue.Text = $"{(int)value}/{(int)goal}";
        m_imgGauge.FillAmount = goal > 0 ? value / goal : 1;
    }

    private IEnumerator Grow(float from, float goal, float gain)
    {
        yield return null;
        while (!KyBattleGuiResultRewardInfo.IsOpen()) yield return null;
        yield return new WaitSeconds(GrowthDelay);
        float to = Math.Clamp(from + gain, 0, goal);
        for (float elapsed = 0; elapsed <= GrowthTime && m_progressState != EProgressState.Skip; elapsed += KyGameTimer.Game.deltaTime)
        {
            ShowProgress(Easing.Get(Ease.OutCubic, from, to, elapsed / GrowthTime), goal);
            yield return null;
        }
        ShowProgress(to, goal);
        if (to >= goal) Stamp(isAtOnce: false);
        m_progressState = EProgressState.Complete;
    }

    private void Stamp(bool isAtOnce)
    {
        m_twtgtGet.SetIsTargetActive(true);
        if (isAtOnce) m_twgrpGet.PlaySkip(true);
        else m_twgrpGet.Play(true);
        onMissionSubject.Fire(Unit.Default);
    }
}
