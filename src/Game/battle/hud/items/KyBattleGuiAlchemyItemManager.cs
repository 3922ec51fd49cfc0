/*
 * Carries a hero's item throw from the local player to the other clients and drives the item view.
 * The local player first calls SendPlayThrowAnimation, which remembers the item and starts the
 * clip; ThrowItem then works out the path and passes it to SendThrowItem. Each Send method sends a
 * message and also calls its Notify method, which does the visible work on this client. Heroes are
 * found by user id, so RegistHero must come before any of this.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Throws, on every client, the items that a hero has made, and shows the player which one is being made.</summary>
public sealed class KyBattleGuiAlchemyItemManager : Singleton<KyBattleGuiAlchemyItemManager>
{
    /// <summary>An item flies and reaches a little farther than its row says.</summary>
    private const float ExtraDistance = 0.1f, ExtraRange = 0.2f;

    /// <summary>No throw goes farther than its distance and this.</summary>
    private const float DistanceTolerance = 5;

    /// <summary>
    /// The index is the item id minus HR_ACTION60_1, so the order must follow the ids, and a
    /// further item needs both an entry here and a wider range check in NotifyThrowItem.
    /// </summary>
    private static readonly (string Missile, string Explosion)[] s_effects =
    [
        ("fx_ar00_HA_Item01", "fx_ar00_item_damage"), ("fx_ar00_HA_Item02", "fx_ar00_item_stun"),
        ("fx_ar00_HA_Item03", "fx_ar00_item_poison"), ("fx_ar00_HA_Item04", "fx_ar00_item_silent"),
    ];

    [TemplateField(Required = true)] public KyBattleGuiAlchemyItemView m_view = null!;

    private readonly Dictionary<int, ThrowProperty> throwProperties = [];
    private readonly Dictionary<int, KyBattleHeroControl> heros = [];

    /// <summary>What a hero of this client is about to throw.</summary>
    public readonly record struct ThrowProperty(MASTER_CARD_ID ItemID);

    public static void RegistHero(KyBattleHeroControl hero)
    {
        // A later hero with the same user id takes the place of the earlier one.
        if (IsValid) Instance.heros[hero.UserId] = hero;
    }

    /// <summary>An item's row at the hero's level; none without such a row.</summary>
    public static KySkillParamGrowth? GrowItem(KyBattleHeroControl hero, int itemID)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById(itemID) is not { } record) return null;
        var item = new KySkillParamGrowth();
        KyBattleHeroReal status = hero.HeroReal;
        item.SetParamAndCalcGrowth(record, status.HeroLevel, status.HeroRecordLink.at_growth, KySkillParamGrowth.Type.HeroAction, 0);
        return item;
    }

    // The throw

    public static void SendPlayThrowAnimation(KyBattleHeroControl hero, MASTER_CARD_ID itemID)
    {
        // Only the hero's own client may start a throw; for other heroes the call does nothing.
        if (!IsValid || !hero.IsLocalPlayer) return;
        KyNetworkControllerHub.SendMltPlayThrowAnimation(new MltPlayThrowAnimation(), hero.UserId);
        // The item is stored before the clip starts, because ThrowItem looks it up when the clip
        // reaches the throw.
        Instance.throwProperties[hero.UserId] = new ThrowProperty(itemID);
        NotifyPlayThrowAnimation(hero.UserId);
    }

    public static void NotifyPlayThrowAnimation(int userID)
    {
        KyBattleHeroControl? hero = Registered(userID);
        if (hero != null && hero.Hero.animator != null) hero.Hero.animator.SetTrigger("trg_throw_item");
    }

    /// <summary>The hero's clip has come to the moment of the throw.</summary>
    public static void ThrowItem(KyBattleHeroControl hero)
    {
        if (!IsValid || !hero.IsLocalPlayer || !Instance.throwProperties.TryGetValue(hero.UserId, out ThrowProperty next)) return;
        if (KyMasterDataCardSkill.Instance.GetRecordById((int)next.ItemID) is not { } record) return;
        Transform? chest = hero.Hero.HeroAnimation.FindTransform("Character1_Spine2");
        // The item starts at the chest bone, or at the hit position if the model has no such bone.
        Vector3 start = chest != null ? chest.Position : hero.Hero.GetHitPosition();
        // The end point lies straight ahead of the hero in its own space, at the row's distance
        // plus 0.1: a row of 6 gives 6.1.
        SendThrowItem(hero, record.id, start, hero.Transform.TransformPoint(Vector3.UnitZ * (record.area_param3 + ExtraDistance)));
    }

    public static void SendThrowItem(KyBattleHeroControl hero, int itemID, Vector3 fromPosition, Vector3 toPosition)
    {
        if (!IsValid || !hero.IsLocalPlayer) return;
        var message = new MltThrowAlchemyItem { itemID = itemID, from = fromPosition.ToPosition(), to = toPosition.ToPosition() };
        KyNetworkControllerHub.SendMltThrowAlchemyItem(message, hero.UserId);
        NotifyThrowItem(hero.UserId, itemID, fromPosition, toPosition);
    }

    public static void NotifyThrowItem(int userID, int itemID, Vector3 fromPosition, Vector3 toPosition)
    {
        KyBattleHeroControl? hero = Registered(userID);
        // Ids outside the four items stop here, which also keeps the index into s_effects within
        // its bounds.
        if (hero == null || itemID is < (int)HR_ACTION60_1 or > (int)HR_ACTION60_4) return;
        if (GrowItem(hero, itemID) is not { SkillParamLink: { } record } item) return;
        // A row distance of 6 allows up to 11. The margin is needed because a throw starts at
        // chest height, while its distance is counted from the hero's origin. Written as a negated
        // "at most", the test also rejects a distance that is not a number.
        if (!(Vector3.Distance(fromPosition, toPosition) <= record.area_param3 + DistanceTolerance)) return;

        List<float>? effects = null, unused = null;
        KyBattleUtility.SkillRecordToParamList(record, 0, ref effects);
        // Power is worked out here from the hero and the grown row; the message carries only the
        // item and the two positions.
        int power = KyBattleUtility.CalcSkillPower(hero.BattlePlayer, record, item, 1, ref unused, ATK_ATTR.DAMAGE_SKILL);
        (string missile, string explosion) = s_effects[itemID - (int)HR_ACTION60_1];
        KyHeroActionMissileObject.Create(missile, fromPosition, toPosition, hero, power, (int)ATK_ATTR.DAMAGE_SKILL,
            record.area_length_min + ExtraRange, record.effect_delay, effects!, explosion, shotAngle: record.effect_time,
            (int)ATK_ATTR_2.ALCHEMY_ITEM);
    }

    // What the player sees of it

    public static void ShowItem(MASTER_CARD_ID itemID)
    {
        if (!IsValid) return;
        // The view's object is switched on before its content is activated and filled with the
        // single item.
        Instance.m_view.SceneObject.SetActive(true);
        Instance.m_view.SetContentActive(true);
        Instance.m_view.SetItemList([itemID]);
    }

    /// <param name="share">from 0 to 1</param>
    public static void ShowProgress(float share)
    {
        if (IsValid) Instance.m_view.SetGaugeValue(share);
    }

    public static void HideItem()
    {
        // Only the content is switched off; the view's object stays active.
        if (IsValid) Instance.m_view.SetContentActive(false);
    }

    /// <summary>
    /// Gives null both without a manager and for a user who was never registered, so callers need a
    /// single check.
    /// </summary>
    private static KyBattleHeroControl? Registered(int userID) => IsValid ? Instance.heros.GetValueOrDefault(userID) : null;
}
