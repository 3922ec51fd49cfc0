/*
 * Pages through a list of levels by taking the first entry off and drawing its reward. BeforeOpen
 * loads the master data and then calls UpdateView; a tap on the next button calls it again, until
 * the list is empty and the close button takes that button's place. The shrinking list is the only
 * record of progress, so a caller that still needs its list must pass a copy.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Sns;

namespace Main.Windows;

/// <summary>Shows the reward of each level that the player has reached, a level a page. It uses up the list that it is given.</summary>
public sealed class LvUpRewardGet : BaseWindow<List<int>>
{
    public TextLabel txtLevel = null!, txtRewardNomal = null!;
    public Image imgRewardNomal = null!, imgRewardRarityNomal = null!, imgIconNormal = null!;

    /// <summary>The frame around a profile icon.</summary>
    public SceneObject goIconRootNormal = null!;
    public Button btnNext = null!;

    private readonly CompositeDisposable m_loads = [];

    public void UpdateView()
    {
        if (item.Count == 0) return;
        // With [4, 5], the first call shows 4 and leaves [5], so next is offered; the second shows
        // 5, leaves [] and offers close.
        int level = item[0];
        item.RemoveAt(0);
        txtLevel.Text = $"{level}";
        ShowReward(KyMasterDataReward.GetRecordById(KyMasterDataAccount.Instance.GetRecordById(level)?.reward_id_normal ?? 0));
        btnNext.SceneObject.SetActive(item.Count > 0);
        btnClose!.SceneObject.SetActive(item.Count == 0);
    }

    public override void OnBackKey()
    {
        if (btnNext.SceneObject.ActiveSelf) btnNext.Click.Raise();
        else base.OnBackKey();
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnNext.Click.Add(() =>
        {
            OnOpen.Raise();
            UpdateView();
        });
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(List<int> item) =>
        RewardData.LoadWith(ObservableMasterData.Load<KyMasterDataAccount>()).Subscribe(_ => UpdateView(), _ => Close()).BindTo(this);

    protected override void DestructionStep() => m_loads.Dispose();

    /// <summary>
    /// A null reward counts as no icon: the text becomes empty, which hides its parent as well.
    /// </summary>
    private void ShowReward(KyMasterDataRewardRecord? reward)
    {
        bool isIcon = reward?.Type == MASTER_REWARD_ID.TYPE_ICON;
        txtRewardNomal.Text = isIcon ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_LVUP_ACHIEVEMENT_ICON_NAME) : reward?.Value() ?? "";
        txtRewardNomal.Transform.Parent!.SceneObject.SetActive(txtRewardNomal.Text.Length > 0);
        goIconRootNormal.SetActive(isIcon);
        imgRewardNomal.SceneObject.SetActive(!isIcon);
        // Drops the loads of the page before, so that a late picture cannot land on this one.
        m_loads.Clear();
        m_loads.Add((isIcon ? imgIconNormal : imgRewardNomal).ShowLoaded(reward?.Icon()));
        m_loads.Add(imgRewardRarityNomal.ShowLoaded(RewardPicture.CardOf(reward)?.ImageRarity()));
    }
}
