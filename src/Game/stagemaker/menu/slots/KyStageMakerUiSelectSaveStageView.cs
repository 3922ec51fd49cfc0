using System.Reactive;
using System.Reactive.Linq;
using Main.Common;

namespace Vandrix;

/// <summary>The choice of the place that a stage is saved in. Once it is saved, the player is back where he came from.</summary>
public sealed class KyStageMakerUiSelectSaveStageView : MainContentView
{
    public KyStageMakerUiSelectSaveStageList m_stageList = null!;

    /// <summary>The screen below.</summary>
    private MainContentView? m_preview;

    /// <summary>Copy: a draft gets a double. Overwrite: what the editor shows is saved.</summary>
    public enum Mode { Copy, Overwrite }

    public Mode SaveMode { get; set; }

    /// <summary>What is saved, or copied.</summary>
    public common.StageMakerClientStageInfo TargetStageInfo { get; set; } = null!;

    /// <summary>The stage has been saved, and the screen is to be left.</summary>
    public bool IsSaved { get; set; }

    private static KyStageMakerDataHolder Holder => KyStageMakerDataHolder.Instance;

    public void Ready(Mode saveMode, common.StageMakerClientStageInfo targetStageInfo)
    {
        SaveMode = saveMode;
        TargetStageInfo = targetStageInfo;
        IsSaved = false;
    }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_preview = preview;
        int own = SaveMode == Mode.Copy ? 0 : Holder.CurrentStageInfo!.editNo;
        if (SaveMode == Mode.Overwrite && own == 0) own = Holder.GetEmptyStageDataSlot();
        m_stageList.SetData(Holder.ClientStageInfoList, SaveMode, own);
        if (own > 0) Streams.NextFrame().Subscribe(_ => m_stageList.ScrollTo(own - 1)).BindTo(this);
        return Observable.Return(true);
    }

    /// <summary>A save that fails changes nothing, and the player can choose again.</summary>
    internal void Save(int editNo)
    {
        IObservable<Unit> saving = SaveMode == Mode.Copy
            ? Holder.CopyEditStageInfo(TargetStageInfo, editNo).AsUnit()
            : SaveEdited(editNo);
        saving.HoldTaps().Subscribe(_ =>
        {
            KyStageMakerEditStageBannerLoader.Instance.RemoveTexture(editNo);
            KySave.DeleteStageMakerLastPublishDate(editNo);
            IsSaved = true;
            Back();
        }, static _ => { }).BindTo(this);
    }

    protected override void StartStep()
    {
        OnViewComplate.Add(() =>
        {
            if (!IsSaved) return;
            IsSaved = false;
            Back();
        });
        OnBackPrev.Add(() =>
        {
            if (m_preview is not KyStageMakerUiStageDetailView details) return;
            details.Ready(
                KyStageMakerUiStageDetailView.Mode.EditStage,
                new KyStageMakerUiStageDetailView.StageDetailInfo { ClientStageInfo = TargetStageInfo });
            details.ApplyStageDetailInfo();
        });
        base.StartStep();
    }

    /// <summary>A stage from another place stays there as it was, and the editor goes on with the one that is saved now.</summary>
    private IObservable<Unit> SaveEdited(int editNo)
    {
        common.StageMakerClientStageInfo saved = TargetStageInfo;
        if (saved.editNo != editNo)
        {
            saved = (common.StageMakerClientStageInfo)DeepCopy.Of(saved)!;
            saved.editNo = editNo;
        }
        return Holder.SaveEditStageInfo(saved, isContinueData: false, isGenerateStageData: true).Do(_ =>
        {
            TargetStageInfo = saved;
            Holder.CurrentStageInfo = saved;
        });
    }
}
