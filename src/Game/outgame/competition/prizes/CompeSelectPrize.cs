using common;
using Main.Competition;
using static Main.CacheData.ObservableMasterData;

namespace Main.Windows;

/// <summary>Where an organiser chooses the prizes. Closing it without the button takes all changes back.</summary>
public sealed class CompeSelectPrize : BaseWindowCallback<bool, CompePrizeList>
{
    public Button m_btnSubmit = null!;
    public CompePrizeList m_prizeList = null!;
    public TextLabel m_txtCost = null!;

    /// <summary>Stands below the last row.</summary>
    public TextLabel m_txtExplain = null!;

    private readonly List<CompePrizeItem> m_prizeItemListWork = [], m_prizeItemListFix = [];
    private int m_cost;

    /// <summary>Offers all prizes anew. Those that were chosen before are chosen, and those that every competition has.</summary>
    /// <returns>the window's own list</returns>
    public CompePrizeList Init(List<CompetitionReward> aCompeRewardList)
    {
        m_prizeItemListWork.Clear();
        foreach (CompePrizeGroup group in CompePrizeGroup.All)
        {
            List<KyMasterDataCompeRewardRecord> prizes = group.Offered();
            if (prizes.Count == 0) continue;
            m_prizeItemListWork.Add(new CompePrizeItem(group.Title, isLock: false));
            foreach (KyMasterDataCompeRewardRecord prize in prizes)
            {
                CompetitionReward? chosen = aCompeRewardList.Find(reward => reward.id == prize.id);
                bool isFixed = prize.IsFixSelection();
                m_prizeItemListWork.Add(
                    new CompePrizeItem(true, !isFixed, isFixed || chosen is not null, prize.id, chosen?.rewardIndex ?? 0, _onChangePrize));
            }
        }
        _apply();
        return m_prizeList;
    }

    public override void Close()
    {
        _revert();
        base.Close();
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_btnSubmit.OnClickUnique(_ =>
        {
            _apply();
            DoSubmitDelegate(m_prizeList);
            Close();
        }).BindTo(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen() => Streams
        .WhenAll(Load<KyMasterDataCompeReward>(), LoadText(TEXT_GROUP_INDEX.MAIN))
        .Subscribe(
            _ =>
            {
                m_txtExplain.Text = KyMasterDataText.GetText(
                    item ? TEXT_ID_MAIN.TX_COMPE_EXPLAIN_2ON2 : TEXT_ID_MAIN.TX_COMPE_EXPLAIN_3ON3);
                _revert();
            },
            static _ => { })
        .BindTo(this);

    private static void Copy(List<CompePrizeItem> from, List<CompePrizeItem> to)
    {
        to.Clear();
        to.AddRange(from.Select(static prize => new CompePrizeItem(prize)));
    }

    private void _apply()
    {
        Copy(m_prizeItemListWork, m_prizeItemListFix);
        Show();
    }

    private void _revert()
    {
        Copy(m_prizeItemListFix, m_prizeItemListWork);
        Show();
    }

    private void Show()
    {
        m_prizeList.SetData(m_prizeItemListWork);
        _onChangePrize();
    }

    private void _onChangePrize()
    {
        m_cost = m_prizeItemListWork.Sum(static prize => prize.Cost());
        m_txtCost.Text = $"{m_cost:N0}";
    }
}
