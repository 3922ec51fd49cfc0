namespace Vandrix;

/// <summary>The card energy that the battle has earned. It takes itself away when there is none.</summary>
public sealed class KyBattleGuiResultCardEnergyReward : YbComponent
{
    public CountTextTween m_tweenTextGainEnergy = null!;

    /// <summary>How many more such rewards the day has.</summary>
    public TextLabel m_txtInfo = null!;

    public static string _getDataText(structure.TimeReward.Type aType) =>
        KyMasterDataText.GetText(EnumeExt.TextIdOf(aType) ?? TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_N);

    protected override void _onStart()
    {
        if (KyBattleGuiController.GetBattleResult() is not { rewardCardEnergy: > 0 } result)
        {
            Destroy(SceneObject);
            return;
        }
        m_tweenTextGainEnergy.To = result.rewardCardEnergy;
        KyMasterDataAllRecord? rule = KyMasterDataAll.GetById(vdx_Param_All_ID.REWARD_CARD_ENERGY);
        m_txtInfo.Enabled = rule is not null;
        if (rule is null) return;
        string format = KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_CARD_ENERGY);
        m_txtInfo.Text = string.Format(format, (int)rule.param2 - result.rewardCardEnergyCount, (int)rule.param1);
    }
}
