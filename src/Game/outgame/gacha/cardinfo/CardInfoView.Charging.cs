using Main.CacheData;
using Main.Common;
using Main.Util;
using LevelData = Vandrix.KyMasterDataCardExp.LevelData;
using SystemTextId = Vandrix.SystemTextMaster.SystemTextId;

namespace Main.Abatar.CardGacha;

// Levelling up: energy is poured while the button is held, and only levels that got full are paid for.
public sealed partial class CardInfoView
{
    public EventHelperChargeButton chargeButton = null!;

    /// <summary>Shown while energy is poured.</summary>
    public SceneObject imgEnergyBar = null!;
    public TextLabel txtBattleExp = null!;

    /// <summary>What the next level takes, and what the highest one takes that the energy reaches.</summary>
    public TextLabel txtExpForLvelUp = null!, txtExpForLvelUp1 = null!, txtExpForLvelMax = null!, txtExpForLvelMax1 = null!;
    public UiEvent onLevelUp = new();

    /// <summary>When the steps were made: the player's energy, and what of it lay in the card unsent.</summary>
    private int tmpTotalBattleExp, tmpLimitBreakedExp;
    private int tmpExpForLvelMax;

    /// <summary>The card's experience at the last level that was reached by hand and is not sent yet.</summary>
    private int? chargedExp;
    private bool isAutoCharging;

    /// <summary>What the server has made of the card while the bar still fills by itself.</summary>
    private structure.CardInfo? m_autoChargedCard;

    public UiEvent OnLevelUp => onLevelUp;

    /// <summary>Gives the button a step for each level that the player's energy reaches into.</summary>
    public void InitChargeExp(int usedEnergy)
    {
        tmpLimitBreakedExp = usedEnergy;
        tmpTotalBattleExp = ObservableUserData.User!.battleExp;
        txtBattleExp.Text = $"{tmpTotalBattleExp:N0}";
        List<(int start, int end, int full)> steps = Steps(Level, LevelAt(tmpTotalBattleExp + chargedCardInfo.exp - usedEnergy));
        tmpExpForLvelMax = steps.Where(static step => step.end == step.full).Sum(static step => step.end - step.start);

        int need = steps.Count > 0 ? steps[0].full - steps[0].start : 0;
        txtExpForLvelUp.Text = txtExpForLvelUp1.Text = $"{need:N0}";
        txtExpForLvelMax.Text = txtExpForLvelMax1.Text = $"{tmpExpForLvelMax:N0}";
        imgLockButtonRootByShort.SetActive(tmpTotalBattleExp < need + usedEnergy);
        chargeButton.DataList = steps;
    }

    public void AddAllBattleExp() => chargeButton.ChargeLimit();

    /// <summary>None for a card that cannot grow.</summary>
    private List<(int start, int end, int full)> Steps(LevelData current, LevelData reachable)
    {
        List<(int, int, int)> steps = [];
        int start = current.acquiredExp;
        for (int level = current.level; level < reachable.level; level++)
        {
            int full = KyMasterDataCardExp.Instance.GetRequiredExpByLevel(chargedCardInfo.cardId, level + 1);
            steps.Add((start, full, full));
            start = 0;
        }
        if (reachable.requireExp > 0) steps.Add((start, reachable.acquiredExp, reachable.requireExp));
        return steps;
    }

    private void ListenToCharging()
    {
        chargeButton.onStartCharge.Add(OnStartCharge);
        chargeButton.onChargeValue.Add(OnChargeValue);
        chargeButton.onFillCharge.Add(OnFillCharge);
        chargeButton.onStopCharge.Add(OnStopCharge);
        btnLvUpMax.Click.Add(AskForMaximum);
    }

    private void ShowCharging(bool isCharging)
    {
        imgEnergyBar.SetActive(isCharging);
        cardImage.EffectChargeEnergy(isCharging);
        btnZoomCard.Interactable = btnZoomCard2.Interactable = !isCharging;
    }

    private void OnStartCharge()
    {
        ShowCharging(true);
        btnLvUpMax.Interactable = false;
        HomeUtilBase.PlaySeLoopStatic(SoundSeMain.SE_UI_CARD_ENERGY_ADD00);
    }

    private void OnChargeValue()
    {
        if (baseCardInfo is null || m_isWaiting) return;
        int spent = tmpLimitBreakedExp + chargeButton.ChargeValueTotal, left = tmpTotalBattleExp - spent;
        chargedCardInfo.exp = baseCardInfo.exp + spent;
        txtBattleExp.Text = $"{left:N0}";
        MainControl.Instance.PlayerInfo().SetBattleEnergyText(left);

        LevelData level = Level;
        UpdateEnergyBar(level);
        if (left >= level.requireExp - level.acquiredExp) return;
        txtExpForLvelMax1.Text = "0";
        imgLockButtonRootByShort.SetActive(true);
    }

    private void OnFillCharge()
    {
        if (!isAutoCharging) chargedExp = chargedCardInfo.exp;
        LevelData level = Level;
        int stillNeeded = tmpExpForLvelMax + baseCardInfo!.exp + tmpLimitBreakedExp - chargedCardInfo.exp;
        txtExpForLvelUp.Text = txtExpForLvelUp1.Text = $"{level.requireExp:N0}";
        if (!isAutoCharging) txtExpForLvelMax.Text = txtExpForLvelMax1.Text = $"{stillNeeded:N0}";

        HomeUtilBase.StopSeStatic(SoundSeMain.SE_UI_CARD_ENERGY_ADD00);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_CARD_LEVELUP00);
        if (level.level == level.limitLevel) HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_CARD_LEVELMAX00);
        cardImage.EffectLevelUp();
        // At the limit this hides the button, which ends the hold.
        SetCardInfo(chargedCardInfo, Card, level, init: false);
        onLevelUp.Raise();
    }

    private void OnStopCharge()
    {
        ShowCharging(false);
        btnLvUpMax.Interactable = btnLvUp.Interactable = true;
        HomeUtilBase.StopSeStatic(SoundSeMain.SE_UI_CARD_ENERGY_ADD00);
        if (isAutoCharging) EndAutoCharge();
        else if (chargedExp is { } reached) SendLevels(reached);
        else chargeButton.StopImmediate();
    }

    private void SendLevels(int reached)
    {
        chargedExp = null;
        chargedCardInfo.exp = reached;
        UpdateEnergyBar(Level);
        btnLvUpMax.Interactable = btnLvUp.Interactable = false;
        Reinforce(TakeAsBase);
        chargeButton.Clear();
    }

    private void AskForMaximum()
    {
        if (tmpExpForLvelMax == 0) return;
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM),
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_CARD_SPEC_MSG_01),
            LevelUpToMaximum,
            SystemTextMaster.GetText(SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON00),
            SystemTextMaster.GetText(SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON01));
    }

    /// <summary>It is paid first, and shown afterwards.</summary>
    private void LevelUpToMaximum()
    {
        chargedCardInfo.exp += tmpExpForLvelMax;
        Reinforce(card =>
        {
            Manager.SetBlocking(true);
            isAutoCharging = true;
            m_autoChargedCard = card;
            btnLvUp.Interactable = false;
            AddAllBattleExp();
        });
    }

    private void EndAutoCharge()
    {
        isAutoCharging = false;
        Manager.SetBlocking(false);
        TakeAsBase(m_autoChargedCard!);
        MainControl.Instance.PlayerInfo().UpdateView();
    }
}
