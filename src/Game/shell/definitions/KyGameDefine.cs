namespace Vandrix;

/// <summary>Numbers that the whole game goes by.</summary>
public static class KyGameDefine
{
    public const int INVALID_ID = 0;
    public const int MAX_MULTIPLAYER_COUNT = 6;
    public const int GAME_RESULT_DRAW = 0;
    public const int CARD_DECK_SLOT_NUM = 4, CARD_DECK_SLOT_NUM_EX_COUNTER_ATTACK = 100;
    public const int MIN_LEVEL = 1, MAX_LEVEL = 99;
    public const int MIN_CARD_STAR_COUNT = 0, STAR_LEVEL_RATE = 12;
    public const int SKILL_TYPE_MAX = 3, SKILL_PARAM_NUM = 5;
    public const float MAX_GET_EXP_SCALE = 10;

    public const int AREA_FAN = 10, AREA_SQUARE = 20, AREA_SQUARE_OFFSET = 170, AREA_CIRCLE = 30, AREA_FRIEND_AREA = 40;
    public const int AREA_ENEMY_AREA = 60;
    public const int ATTACK_ONE = 10, ATTACK_AREA = 20, ATTACK_SHOT = 30, ATTACK_THROW = 40;
    public const int skill_damage = 10, skill_ldamage = 11, skill_life = 20, skill_stan = 30, skill_silent = 40, skill_up_attack = 50;
    public const int skill_push = 130, skill_pull = 140, skill_barrier = 99998, skill_up_barrier = 99999;

    /// <summary>The size that all canvases are laid out for.</summary>
    public static readonly Vector2 ReferenceResolution = new(1080, 1920);

    public static bool IsInvalidId(int aId) => aId == INVALID_ID;
    public static bool IsInvalidId(long aId) => aId == INVALID_ID;
    public static int GetLevelClamped(int aLevel) => Math.Clamp(aLevel, MIN_LEVEL, MAX_LEVEL);

    /// <summary>Whether it is one of the deck's four slots.</summary>
    public static bool IsRangeSlotNo(int aSlotNo) => aSlotNo is >= 0 and < CARD_DECK_SLOT_NUM;

    /// <summary>What follows the hero's short name in the names of its face and cut-in pictures: some heroes change in battle.</summary>
    public static string AddedHeroShortName(string shortHeroName, int customId, int userId)
    {
        bool isBattle = Scenes.Active.Name == KySceneNameDefine.Game;
        KyBattleHeroControl? hero = isBattle ? KyBattleController.GetPlayerHero(userId) : null;
        bool isOther = shortHeroName switch
        {
            "sl00" => customId == 26 && hero != null && hero.SpecialSkillCount >= 1,
            "fs00" => customId == 0 && (!isBattle || (hero != null && hero.Hero != null && hero.Hero.GenerateCount > 1)),
            "pj00" => hero != null && hero.ZereviControl != null && hero.ZereviControl.IsAlive,
            _ => false,
        };
        return isOther ? "_01" : "";
    }
}
