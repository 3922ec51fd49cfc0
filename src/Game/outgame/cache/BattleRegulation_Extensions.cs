/*
 * Stores one float in the field that fits the regulation's type, as a whole number, flag or float;
 * a type without a case changes nothing.
 */
using static common.BattleRegulation;

namespace Vandrix;

/// <summary>Every kind of regulation keeps its value in one of three fields.</summary>
public static class BattleRegulation_Extensions
{
    public static void SetValue(this common.BattleRegulation regulation, float value)
    {
        switch (regulation.type)
        {
            case RegulationType.CARD_LEVEL_MIN or RegulationType.CARD_LEVEL_MAX or RegulationType.BATTLE_TIME or RegulationType.TEAM_MEMBERS or RegulationType.CARD_UR_NUM
                or RegulationType.CARD_SR_NUM or RegulationType.CARD_R_NUM or RegulationType.HERO_GENGER or RegulationType.SYSTEM_MAX_AUDIENCE:
                regulation.valueInt = (int)value;
                break;
            case RegulationType.SYSTEM_UPDATE_PROFILE:
                // The value decides enabled here, while valueBool is true either way: 0 gives
                // enabled false and valueBool true.
                regulation.enabled = value == 1;
                regulation.valueBool = true;
                break;
            // Ranges go by the enum's numbers, so a member inserted between two bounds falls under
            // this case. Only exactly 1 gives true.
            case RegulationType.HERO_MEDAL or (>= RegulationType.CARD_TYPE and <= RegulationType.CARD_COMPETITION_LIMITED)
                or (>= RegulationType.HERO_ATTCKER_LIMITED and <= RegulationType.TEAM_SAME_HERO_LIMITED) or (>= RegulationType.SYSTEM_BOT and <= RegulationType.SYSTEM_RESTRICT_USER_REJECTED):
                regulation.valueBool = value == 1;
                break;
            case >= RegulationType.GAME_SPEED and <= RegulationType.TIME_AFTER_CONQUERED:
                regulation.valueFloat = value;
                break;
        }
    }
}
