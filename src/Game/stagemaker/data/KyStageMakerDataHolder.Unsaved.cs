namespace Vandrix;

// What is built and not saved is kept aside: when the player turns to something else, and every now and then. After a crash it is offered
// again.
public sealed partial class KyStageMakerDataHolder
{
    private const int UnsavedPlace = KyStageMakerDefine.CONTINUE_DATA_EDIT_NO;

    /// <summary>From the first change that is not kept yet. A crash costs no more than that.</summary>
    private const float SecondsUntilKept = 30;

    /// <summary>Held by whoever writes or empties the place of unsaved work.</summary>
    private static readonly Lock s_place = new();

    /// <summary>Rises whenever that place is written or emptied: a slower write from before must not come on top.</summary>
    private static int s_turn;

    /// <summary>The changes so far: all, those that were kept, and those that were kept with a picture.</summary>
    private int m_changes, m_kept, m_pictured;
    private float m_secondsUnkept;
    private bool m_isKeeping, m_hasToldOfDisk;

    /// <summary>There are changes that have not been saved. They may have been kept.</summary>
    public bool IsEditStageItem
    {
        get;
        set
        {
            field = value;
            if (value) m_changes++;
            else m_kept = m_pictured = m_changes;
        }
    }

    protected override void FrameStep()
    {
        m_secondsUnkept = m_changes == m_kept ? 0 : m_secondsUnkept + Time.UnscaledDelta;
        if (m_secondsUnkept >= SecondsUntilKept) KeepBesideFrames();
    }

    /// <summary>A window that is minimised loses the focus, too.</summary>
    protected override void FocusStep(bool hasFocus)
    {
        if (!hasFocus) KeepBesideFrames();
    }

    protected override void PauseStep(bool isPaused)
    {
        if (isPaused) Rescue();
    }

    protected override void QuitStep() => Rescue();

    private static T InPlace<T>(Func<int, T> work)
    {
        lock (s_place) return work(++s_turn);
    }

    /// <summary>At once: afterwards there may be no further frame.</summary>
    private void Rescue()
    {
        if (m_isInitialized) SaveEditStageInfo(CurrentStageInfo, true, true).Subscribe(static _ => { }, Log.Exception);
    }

    /// <summary>It keeps the number of its slot.</summary>
    private bool KeepUnsaved(common.StageMakerClientStageInfo draft)
    {
        common.StageMakerClientStageInfo copy = UnsavedCopy(draft, draft.stageInfo!);
        return InPlace(_ => KySave.SaveStageMakerEditStageData(copy, UnsavedPlace));
    }

    /// <summary>
    /// Only the list of pieces is made in the frame. To pack and write it takes longer, and so would a new picture: the last one stays.
    /// </summary>
    internal void KeepBesideFrames()
    {
        if (!m_isInitialized || m_isKeeping || m_changes == m_kept || CurrentStageInfo is not { stageInfo: not null } draft) return;
        m_isKeeping = true;
        m_secondsUnkept = 0;
        common.StageMakerClientStageInfo copy = UnsavedCopy(draft, (common.StageMakerStageInfo)DeepCopy.Of(draft.stageInfo)!);
        copy.stageInfo!.stageCostSize = KyStageMakerBuildManager.Instance.CurrentPutCost;
        Stamp(copy);
        KyStageMakerStageSaveData pieces = KyStageMakerBuildManager.Instance.CreateStageSaveData();
        (int changes, int turn) = (m_changes, InPlace(static turn => turn));
        MainThread.RunOnPool(() =>
        {
            copy.stageData = KyStageMakerUtility.StageSaveDataToByteArray(pieces);
            lock (s_place) return turn == s_turn ? KySave.SaveStageMakerEditStageData(copy, UnsavedPlace) : (bool?)null;
        }, isKept =>
        {
            m_isKeeping = false;
            if (isKept is true) m_kept = Math.Max(m_kept, changes);
            else if (isKept is false) TellOfDisk();
        }, error =>
        {
            m_isKeeping = false;
            Log.Exception(error);
        });
    }

    /// <summary>Once: the player goes on building, and it is tried again.</summary>
    private void TellOfDisk()
    {
        if (!m_hasToldOfDisk) YbUtility.ShowToastMessage(DiskIsFull, isRefusal: true);
        m_hasToldOfDisk = true;
    }

    private static common.StageMakerClientStageInfo UnsavedCopy(common.StageMakerClientStageInfo draft, common.StageMakerStageInfo info) =>
        new()
        {
            stageInfo = info,
            editNo = draft.editNo,
            stageData = draft.stageData,
            stageBanner = draft.stageBanner,
            isContinueData = true,
        };
}
