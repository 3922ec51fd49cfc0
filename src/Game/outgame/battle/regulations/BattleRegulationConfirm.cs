using System.Reactive.Disposables;
using common;
using Main.Battle.Common;
using static common.BattleRegulation;

namespace Main.Windows;

/// <summary>Shows the stage and the rules of a battle, and which of them the player breaks. Its rows are the editor's, locked.</summary>
public sealed class BattleRegulationConfirm : BaseWindow<BattleRegulationConfirm.OpenContext>
{
    public RegulationPanel m_panel = null!;
    public ScrollView m_scroll = null!;
    public SceneObject m_warning = null!, m_stageRoot = null!;
    public Image m_stage = null!;
    public RawImage m_ownStage = null!;
    public TextLabel m_stageName = null!;

    /// <summary>Above all rows, so that nobody has to look for the marks.</summary>
    public TextLabel m_broken = null!;

    private readonly SerialDisposable m_picture = new();

    /// <summary>Without a stage.</summary>
    public static void Show(BattleRegulationList? rules, List<RegulationType> broken, bool isCompe) =>
        WindowsManager.Instance.Show<BattleRegulationConfirm, OpenContext>(
            new() { regulations = rules, ngTypes = broken, isCompe = isCompe });

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(OpenContext item)
    {
        ShowStage(item);
        if (m_panel.DataSource.Count == 0) m_panel.MakeDataSource();
        foreach (RegulationItem row in m_panel.DataSource)
        {
            var type = (RegulationType)row.type;
            BattleRegulation? rule = item.regulations?.Enabled(type);
            bool barsNothing = type is RegulationType.CARD_TYPE or RegulationType.HERO_LIMITED && rule?.options.Count == 0;
            row.available = rule is not null && !barsNothing;
            row.selectedValue = rule?.ToFloatValue() ?? row.defaultValue;
            row.notSatisfy = rule is not null && item.ngTypes.Contains(type);
            row.options = rule?.options ?? [];
            row.hiddenCompe = row.invalidCompe && item.isCompe;
        }
        m_panel.UpdateItems();
        m_warning.SetActive(item.ngTypes.Count > 0);
        m_broken.Text = string.Join(" / ", m_panel.DataSource.Where(static row => row.notSatisfy).Select(static row => row.name));
        m_scroll.VerticalNormalizedPosition = 1;
    }

    protected override void DestructionStep() => m_picture.Dispose();

    private void ShowStage(OpenContext context)
    {
        m_picture.Disposable = null;
        KyGameStatus.StageMakerStageData own = KyGameStatus.Instance.stageMakerStageData;
        bool hasOwnPicture = context.stageId != 0 && own.IsUseStageMakerStage && own.StageBanner != null;
        m_stageRoot.SetActive(hasOwnPicture);
        m_ownStage.Enabled = hasOwnPicture;
        m_ownStage.Texture = own.StageBanner;
        m_stage.Enabled = !hasOwnPicture;
        m_stageName.Text = "";
        if (own.IsUseStageMakerStage || KyMasterDataArenaStageInfo.GetById(context.stageId) is not { } stage) return;

        m_stageName.Text = context.stageSelecteByRandom ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_STAGE_LIST_RANDOM_NAME) : stage.name();
        string picture = context.stageSelecteByRandom ? KyMasterDataArenaStageInfo.RANDOM_STAGE_IMAGE_PATH : stage.Banner;
        m_picture.Disposable = YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(picture, true).Subscribe(sprite =>
        {
            m_stage.Sprite = sprite;
            m_stageRoot.SetActive(sprite != null);
        });
    }

    /// <summary>What the window is opened with.</summary>
    public sealed class OpenContext
    {
        public BattleRegulationList? regulations;

        /// <summary>The rules that the player breaks.</summary>
        public List<RegulationType> ngTypes = [];
        public bool isCompe, stageSelecteByRandom;

        /// <summary>0: no stage is shown.</summary>
        public int stageId;
    }
}
