/*
 * Turns an attack into one line of text. Show asks AccidentOf first and calls _getDeathDetail only
 * when that returns null. _getDeathDetail tests the attack in a fixed order, the first match
 * deciding, and gets skill names from the two TryGet methods, which build a text's name and look
 * it up by hash. Where a name is needed and missing, the line for an unknown cause takes its
 * place.
 */
using battle;
using static Vandrix.TEXT_ID_BATTLE;

namespace Vandrix;

/// <summary>The line that says what the hero has died of.</summary>
public sealed partial class KyBattleGuiKillPlayerInfoManager
{
    // The names of actions and passive skills are numbered by their rows: ten ids to a name.
    private const int FirstActionId = 7000, FirstPassiveId = 6000, IdsPerName = 10;

    /// <summary>
    /// The arms are tried from the top, so 7630 and 7650 must stand before the arm for round tens,
    /// which would name them. 7591 to 7594 have names of their own, 7592 giving
    /// TX_HERO_ACTION0060_02; the other listed ids share the name of their ten.
    /// </summary>
    public static string? TryGetHeroActionName(int skillId) => skillId switch
    {
        7630 or 7650 => null,
        >= 7591 and <= 7594 => CardText($"TX_HERO_ACTION0060_{skillId % IdsPerName:00}"),
        7271 or 7411 or 7412 or (>= 7461 and <= 7464) or 7511 or 7531 or (>= 7541 and <= 7544) or 7571 or 7621 or (>= 7641 and <= 7648) =>
            ActionName(skillId),
        >= FirstActionId and <= 7690 when skillId % IdsPerName == 0 => ActionName(skillId),
        _ => null,
    };

    /// <summary>
    /// 6030 borrows an action's name and must come before the round tens; 6690 to 6692 share one
    /// name. Ids that fit no arm, such as 6680, give null.
    /// </summary>
    public static string? TryGetHeroPassiveName(int skillId) => skillId switch
    {
        6030 => CardText("TX_HERO_ACTION0004"),
        6520 or 6630 => null,
        >= 6690 and <= 6692 => PassiveName(skillId),
        >= FirstPassiveId and <= 6670 when skillId % IdsPerName == 0 => PassiveName(skillId),
        _ => null,
    };

    /// <summary>The line for a death that is nobody's doing; none for any other.</summary>
    private static TEXT_ID_BATTLE? AccidentOf(in AttackParam attack)
    {
        // With this test first, a null result also promises that there is an owner, and Show reads
        // the owner's id on the strength of that.
        if (attack.owner == null) return TX_BATTLE_UI_DEATH_UNKNOWN;
        if (attack.HasAttr(ATK_ATTR.FALL)) return TX_BATTLE_UI_DEATH_FALL_HELL;
        if (attack.HasAttr_2(ATK_ATTR_2.TITANBODY)) return TX_BATTLE_UI_DEATH_TITAN_BODY;
        return attack.HasAttr_2(ATK_ATTR_2.TITANSTAMP) ? TX_BATTLE_UI_DEATH_TITAN_STAMP : null;
    }

    private string _getDeathDetail(AttackParam attack)
    {
        if (attack.owner == null) return Line(TX_BATTLE_UI_DEATH_UNKNOWN);
        if (attack.HasAttr(ATK_ATTR.SUSPEND_PENALTY)) return Line(TX_BATTLE_UI_DEATH_SUSPEND_PENALTY);
        if (attack.HasAttr(ATK_ATTR.SPECIAL))
        {
            KyBattlePlayer? killer = KyBattlePlayerManager.GetBattlePlayerByUserId(attack.owner.m_Id);
            return Line(TX_BATTLE_UI_DEATH_HERO_SPECIAL, killer?.m_battleHeroReal.HeroRealLink.HeroSpecialRecordLink?.Name());
        }
        if (attack.HasAttr(ATK_ATTR.SKILL)) return CardDetail(attack.card_id, attack.owner.m_Id);

        int skillId = attack.GetSkillRecordId();
        if (attack.HasAttr(ATK_ATTR.HERO_ACTION)) return Line(TX_BATTLE_UI_DEATH_HERO_ACTION_TEMPLATE, TryGetHeroActionName(skillId));
        // Passive skills are told by their id alone here. An id without a passive name goes on to
        // the tests below, whereas a hero action without a name has already ended in the unknown
        // line.
        if (TryGetHeroPassiveName(skillId) is { } passive) return Line(TX_BATTLE_UI_DEATH_HERO_PASSIVE_TEMPLATE, passive);
        if (attack.HasAttr(ATK_ATTR.DASH)) return Line(TX_BATTLE_UI_DEATH_DASH_ATTACK);
        return Line(m_isWeak ? TX_BATTLE_UI_DEATH_WEAK_ATTACK : TX_BATTLE_UI_DEATH_NORMAL_ATTACK);
    }

    private static string CardDetail(int cardId, int killerId)
    {
        if (KyMasterDataCard.Instance.GetRecordById(cardId) is not { } card) return Line(TX_BATTLE_UI_DEATH_UNKNOWN);
        KyBattleHeroControl? killer = KyBattleController.GetPlayerHero(killerId);
        // For this one card the line depends on the hero who used it. Other heroes, or one that is
        // not found, get the usual card line.
        if (cardId == (int)MASTER_CARD_ID.CARD_SE_2019_080 && killer != null)
        {
            if (killer.Is(MASTER_HERO_ID.TK_JN00)) return Line(TX_BATTLE_UI_DEATH_JNCARD_JN);
            if (killer.Is(MASTER_HERO_ID.TT00) || killer.Is(MASTER_HERO_ID.TT01)) return Line(TX_BATTLE_UI_DEATH_JNCARD_13);
        }
        return Line(TX_BATTLE_UI_DEATH_CARD_SKILL, card.Name());
    }

    private static string Line(TEXT_ID_BATTLE text) => KyMasterDataText.GetText(text);

    /// <summary>Without a name to put in, the line that tells nothing.</summary>
    private static string Line(TEXT_ID_BATTLE text, string? name) =>
        name is null ? Line(TX_BATTLE_UI_DEATH_UNKNOWN) : string.Format(Line(text), name);

    /// <summary>
    /// The division drops the last digit: 7271 gives 271 / 10 + 1 = 28 and so TX_HERO_ACTION0028,
    /// the same as 7270.
    /// </summary>
    private static string ActionName(int skillId) => CardText($"TX_HERO_ACTION{(skillId - FirstActionId) / IdsPerName + 1:0000}");
    private static string PassiveName(int skillId) => CardText($"TX_HERO_P_SKILL{(skillId - FirstPassiveId) / IdsPerName + 1:0000}");
    private static string CardText(string name) => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, name.GetHashCodeCompatible());
}
