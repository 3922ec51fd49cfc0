using System.Reactive.Disposables;
using structure;

namespace Main.Battle;

/// <summary>On the entry of rank matches: the hero that will play, and how far it is to the next rank.</summary>
public sealed class RankStanding : Component
{
    public Image m_hero = null!, m_gauge = null!;
    public TextLabel m_way = null!;

    private readonly SerialDisposable m_picture = new();

    public void Show(User user)
    {
        m_picture.Disposable = m_hero.ShowLoaded(KyMasterDataHero.Instance.GetMenuListImageFileById(user.mainHeroId));
        if (user.battleRank == BattleRank.BATTLE_RANK_S9)
        {
            m_way.Text = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_BATTLE_MENU_HIGHEST_RANK), user.battlePoint);
            m_gauge.FillAmount = 1;
            return;
        }
        int floor = PointsToLeave(user.battleRank - 1), next = PointsToLeave(user.battleRank);
        m_way.Text = string.Format(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_BATTLE_MENU_TO_NEXT_RANK), (user.battleRank + 1).RankLabel(), next - user.battlePoint);
        m_gauge.FillAmount = (float)(user.battlePoint - floor) / Math.Max(1, next - floor);
    }

    protected override void DestructionStep() => m_picture.Dispose();

    private static int PointsToLeave(BattleRank rank) => KyMasterDataSeasonPoint.GetByRank((int)rank)?.rank_up ?? 0;
}
