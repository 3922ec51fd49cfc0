using static Vandrix.MASTER_SOUND_ID;

namespace Vandrix;

/// <summary>
/// A guild's sign chalked on the ground: it appears, lies and fades, each as an effect that makes the next. A hero has one at a time.
/// </summary>
public class KyBattleSkillRoleSymbol : Component
{
    /// <summary>Signs at one place lie above each other.</summary>
    private const float LayerGap = 0.0001f;

    private static readonly MASTER_SOUND_ID[] voiceIdList =
    [
        VO_GAME_START, VO_TAUNT, VO_CARD_SKILL01, VO_CARD_SKILL02, VO_CARD_SKILL03, VO_CARD_SKILL04, VO_CAPTURE_START, VO_DEAD, VO_RESPOWN,
    ];

    private static readonly MASTER_SOUND_ID[] liberationLR00VoiceList =
        [VO_GAME_START, VO_UNIQUE04, VO_UNIQUE10, VO_CAPTURE_START, VO_DEAD, VO_RESPOWN];

    public SymbolType symbolType;

    protected int ownerUserId, ownerRole;
    protected bool forceDisable;

    /// <summary>The first one belongs to no guild.</summary>
    public enum SymbolType { Vandrix = 1, Attacker = 2, Sprinter = 3, Tank = 4, Gunner = 5 }

    /// <summary>None while the battle is taken down.</summary>
    protected static KyBattleSkillRoleSymboManager? Manager =>
        KyBattleFactory.IsValid ? KyBattleFactory.Instance.roleSymbolFxManager : null;

    public static void CreateSymbolEffect(KyBattleHeroControl owner, Vector3 position, int ownerRole, int cardRole)
    {
        if (Manager is not { } manager) return;
        KyBattleSkillRoleSymbol? last = manager.GetEffect(owner.UserId);
        if (last != null) last.DisableEffect();
        manager.Remove(owner.UserId);
        position.Y += LayerGap * manager.SymbolCount;
        string name = GetAppearEffectName(GetSymbolType(ownerRole, cardRole));
        var symbol = SkillFx.At(position, Quaternion.Identity, name).Part<KyBattleSkillRoleSymbolAppear>();
        if (symbol == null) return;
        symbol.Set(owner.UserId, ownerRole);
        manager.Add(owner.UserId, symbol);
    }

    public static string[] GetEffectNames(SymbolType type)
    {
        string[] stages = [GetAppearEffectName(type), GetLoopEffectName(type), GetDisappearEffectName(type)];
        return type == SymbolType.Vandrix ? stages : [.. stages, GetAuraEffectName(type)];
    }

    public static string GetLoopEffectName(SymbolType type) => $"fx_skill_fesbase{(int)type:00}";
    public static string GetAppearEffectName(SymbolType type) => GetLoopEffectName(type) + "_appear";
    public static string GetDisappearEffectName(SymbolType type) => GetLoopEffectName(type) + "_disappear";
    public static string GetAuraEffectName(SymbolType type) => GetLoopEffectName(type) + "_aura";
    public static SymbolType GetSymbolType(int ownerRole, int cardRole) =>
        ownerRole == cardRole ? ToSymbolType(ownerRole) : SymbolType.Vandrix;

    public static SymbolType ToSymbolType(int heroType) => (MASTER_HERO_ID)heroType switch
    {
        MASTER_HERO_ID.HERO_ATTACKER => SymbolType.Attacker,
        MASTER_HERO_ID.HERO_DEFENDER => SymbolType.Tank,
        MASTER_HERO_ID.HERO_GUNNER => SymbolType.Gunner,
        MASTER_HERO_ID.HERO_SPRINTER => SymbolType.Sprinter,
        _ => SymbolType.Vandrix,
    };

    public static MASTER_SOUND_ID GetRandomVoiceGroupId() => voiceIdList[Randoms.Range(0, voiceIdList.Length)];

    public static MASTER_SOUND_ID GetRandomLiberationVoiceGroupId() =>
        liberationLR00VoiceList[Randoms.Range(0, liberationLR00VoiceList.Length)];

    public virtual void Set(int ownerUserId, int ownerRole)
    {
        this.ownerUserId = ownerUserId;
        this.ownerRole = ownerRole;
        forceDisable = false;
    }

    /// <summary>Ends it without a next stage.</summary>
    public virtual void DisableEffect()
    {
        forceDisable = true;
        ShowFx.End(SceneObject);
    }

    protected KyBattleSkillRoleSymbol? CreateNextStage(string name)
    {
        var next = KyBattleFactory.CreateEffect(name, Transform.Position, Transform.Rotation, Transform.LocalScale)
            .Part<KyBattleSkillRoleSymbol>();
        if (next != null) next.Set(ownerUserId, ownerRole);
        return next;
    }
}
