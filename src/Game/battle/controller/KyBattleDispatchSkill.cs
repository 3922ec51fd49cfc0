/*
 * Passes what the card and hero buttons do on to KyBattleController, which acts on the hero. Cards
 * go by the slot number of their button, and a null button is dropped here. The hero skill has no
 * slot, so its execution is checked against the player instead.
 */
namespace Vandrix;

/// <summary>The way from the card and hero buttons to the player's hero.</summary>
public static class KyBattleDispatchSkill
{
    public static void PrepareSkill(KyBattleGuiDeckCard? button)
    {
        if (button != null) KyBattleController.PrepareSkillFromUI(button.SlotNo);
    }

    public static void AbortSkill(KyBattleGuiDeckCard? button)
    {
        if (button != null) KyBattleController.AbortSkillFromUI(button.SlotNo);
    }

    public static bool ExecSkill(KyBattleGuiDeckCard? button) => button != null && KyBattleController.ExecSkillFromUI(button.SlotNo);

    /// <summary>
    /// The result is true even without a local hero, when nobody is notified, so it doesn't tell
    /// whether a card was equipped.
    /// </summary>
    public static bool EquipCard(int slotNo)
    {
        KyBattleHeroControl? hero = KyBattleController.GetLocalHeroControl();
        if (hero != null) KyBattleController.NotifyChangeEquipCardPlayer(hero, slotNo);
        return true;
    }

    public static void PrepareHeroSkill() => KyBattleController.PrepareHeroSkillFromUI();
    public static void AbortHeroSkill() => KyBattleController.AbortHeroSkillFromUI();

    /// <summary>For another player's hero nothing happens, and nothing is spent.</summary>
    public static bool ExecHeroSkill(KyBattlePlayer? player) =>
        player is not null && KyBattleController.IsManualPlayer(player.m_heroControlLink) && KyBattleController.ExecHeroSkillFromUI();
}
