/*
 * Fills the header's panel from the present user once the tables it needs are loaded. UpdateView
 * is the way in: it starts the load, then Show writes the texts and starts the pictures, and
 * ShowPoints works out the progress within the rank. The table load and the pictures are held in
 * m_loads, so a new update first drops what the one before still has pending.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using structure;

namespace Main;

/// <summary>The player's panel in the header. Whoever changes name, level, rank or money has it updated.</summary>
public sealed class PlayerInfo : Component
{
    public const int MAX_BIT_MONEY_ON_DISPLAY = 9999999, MAX_CARD_ENERGY_ON_DISPLAY = 9999999;

    public TextLabel txtName = null!, txtLevel = null!, txtBattlePoint = null!, txtMoney = null!, txtBattleExp = null!;
    public Image imgIcon = null!, igmLevel = null!, imgOfficial = null!, imgBattleRank = null!, imgBattlePoint = null!;
    public Account.SNSMyProfileView? myProfileView;

    private readonly CompositeDisposable m_loads = [];

    public void UpdateView()
    {
        // Clear cancels the pending loads but leaves the collection usable; Dispose, in
        // DestructionStep, ends it for good.
        m_loads.Clear();
        m_loads.Add(Streams.WhenAll(
            ObservableMasterData.Load<KyMasterDataAccount>(),
            ObservableMasterData.Load<KyMasterDataExItemIcon>(),
            ObservableMasterData.Load<KyMasterDataSeasonPoint>()).Subscribe(_ =>
            {
                // The user is read after the load, so the newest data is shown, and nothing is
                // written while there is none.
                if (ObservableUserData.User is { } user) Show(user);
            }));
    }

    public void SetBattleEnergyText(int battleEnergy) => txtBattleExp.Text = $"{battleEnergy:N0}";

    protected override void DestructionStep() => m_loads.Dispose();

    /// <summary>
    /// The cast keeps the fraction: 30 of 120 gives 0.25. A whole of zero or less counts as full,
    /// which avoids a division by zero.
    /// </summary>
    private static float Share(int part, int whole) => whole > 0 ? (float)part / whole : 1;
    private static int PointsToLeave(BattleRank rank) => KyMasterDataSeasonPoint.GetByRank((int)rank)?.rank_up ?? 0;

    private void Show(User user)
    {
        KyMasterDataAccount.LevelData level = KyMasterDataAccount.Instance.GetLevelData(user.exp);
        txtName.Text = user.name;
        txtLevel.Text = $"{level.level}";
        igmLevel.FillAmount = Share(level.acquiredExp, level.requireExp);
        m_loads.Add(imgIcon.ShowLoaded(user.IconPath()));
        m_loads.Add(user.SetOfficialIcon(imgOfficial));
        m_loads.Add(imgBattleRank.ShowLoaded(user.battleRank.RankPath()));
        ShowPoints(user);
        txtMoney.Text = $"{Math.Min(user.Money(chargedOnly: false), MAX_BIT_MONEY_ON_DISPLAY):N0}";
        SetBattleEnergyText(Math.Min(user.battleExp, MAX_CARD_ENERGY_ON_DISPLAY));
        if (myProfileView != null) myProfileView.UpdateView();
        if (KyStageMakerViewManager.IsValid) KyStageMakerViewManager.Instance.UpdatePlayerInfo();
    }

    private void ShowPoints(User user)
    {
        // The points needed to leave the rank below are where this rank begins; the lowest rank
        // begins at 0. With limits of 1000 below and 1500 here, 1200 points show as 200 of 500, a
        // bar of 0.4.
        int floor = user.battleRank == BattleRank.BATTLE_RANK_F ? 0 : PointsToLeave(user.battleRank - 1);
        int earned = user.battlePoint - floor, needed = PointsToLeave(user.battleRank) - floor;
        // The highest rank has no next limit, so it shows a dash and a full bar.
        bool isHighest = user.battleRank == BattleRank.BATTLE_RANK_S9;
        txtBattlePoint.Text = isHighest ? $"{earned:N0}/-" : $"{earned:N0}/{needed:N0}";
        imgBattlePoint.FillAmount = isHighest ? 1 : Share(earned, needed);
    }
}
