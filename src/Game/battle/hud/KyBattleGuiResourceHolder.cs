/*
 * Turns short keys into resource paths and loads the sprites behind them through five caches. The
 * public getters build a path and pass it to a helper that picks the cache, and all of them end in
 * Load, which asks for a sprite first and for any object second. The answer comes through the
 * callback, with null when no sprite could be had. Without a holder, or once it is destroyed, the
 * callback is not called at all, so a caller must not wait for it.
 */
namespace Vandrix;

/// <summary>
/// Finds the battle's small pictures by short keys and keeps them. They arrive in a later frame; none when there is no such picture.
/// </summary>
public sealed class KyBattleGuiResourceHolder : Singleton<KyBattleGuiResourceHolder>
{
    private const string HeroPhotoPath = "HeroHome/ui_Main_MenuAccountRoot_HERO_";
    private static readonly string[] m_CutInTypePrefix = ["", "dead_"];

    /// <summary>
    /// Separate caches let pictures be released apart: cut-ins go all together in ClearCutInSprite,
    /// hero photos one by one in UnloadHeroPhoto. Faces, hero icons, photos and cards share
    /// m_heroCard.
    /// </summary>
    private readonly KyResourceCache m_cutin = new(), m_num = new(), m_cardAttribute = new(), m_etc = new(), m_heroCard = new();

    /// <summary>The hero's face in a costume; the menus' deck picture shows the whole figure, which is too small to tell here.</summary>
    public static void GetHeroDeckIcon(string aShortcutName, Action<Sprite?> aCallback) =>
        LoadHeroCard("Hero/ui_game_face_" + aShortcutName, aCallback);
    public static void GetHeroIcon(string aShortcutName, Action<Sprite?> aCallback) =>
        LoadHeroCard("Hero/ui_game_hero_" + aShortcutName, aCallback);
    public static void GetHeroPhoto(string aShortcutName, Action<Sprite?> aCallback) =>
        LoadHeroCard(HeroPhotoPath + aShortcutName, aCallback);
    public static void GetCard(string aShortcutName, Action<Sprite?> aCallback) =>
        LoadHeroCard("CardUI/Deck00/ui_game_deck_" + aShortcutName, aCallback);

    public static void GetCardRarity(int aRarity, Action<Sprite?> aCallback) =>
        LoadNum("CardUI/Star/ui_game_deck_star" + Digits(aRarity, 2), aCallback);
    public static void GetNum(int aNum, Action<Sprite?> aCallback) =>
        LoadNum("Battle/UI/num/ui_num_scoretable_" + Digits(aNum, 2), aCallback);
    public static void GetAlphabet(string aAlphabet, Action<Sprite?> aCallback) =>
        LoadNum("Battle/UI/num/ui_num_alphabet_" + aAlphabet, aCallback);

    public static void GetCardAttributeRatioBase(EAttributeType aAttr, Action<Sprite?> aCallback) =>
        LoadAttribute("Common/ui_cmn_deck_type_", aAttr, aCallback);
    public static void GetCardAtrributeSprite(EAttributeType aAttr, Action<Sprite?> aCallback) =>
        LoadAttribute("Common/ui_cmn_icon_type_", aAttr, aCallback);

    public static void GetMissionTypeIcon(int aMissionType, Action<Sprite?> aCallback) =>
        GetIcon("Icon/ui_ms_type_" + Digits(aMissionType, 4), aCallback);
    public static void GetRewardTypeIcon(int aRewardType, Action<Sprite?> aCallback) =>
        GetIcon("Icon/ui_reward_type_" + Digits(aRewardType, 4), aCallback);
    public static void GetDeamonIcon(string aIconName, Action<Sprite?> aCallback) => GetIcon("Icon/" + aIconName, aCallback);
    public static void GetChatIcon(string aIconName, Action<Sprite?> aCallback) => GetIcon("Icon/" + aIconName, aCallback);

    public static void GetMissionTermTypeIcon(int aMissionTermType, Action<Sprite?> aCallback)
    {
        // A type of 20 asks for "Icon/ui_icon_Mission_Tutorial". An unlisted type still asks, with
        // nothing after the last underscore.
        string term = aMissionTermType switch { 10 => "Event", 20 => "Tutorial", 30 => "Daily", 40 => "Weekly", _ => "" };
        GetIcon("Icon/ui_icon_Mission_" + term, aCallback);
    }

    public static void GetIcon(string aIconPath, Action<Sprite?> aCallback)
    {
        if (IsValid) Instance.Load(Instance.m_etc, aIconPath, false, aCallback);
    }

    public static void GetCutInSprite(string filePath, Action<Sprite?> aCallback)
    {
        if (IsValid) Instance.Load(Instance.m_cutin, filePath, false, aCallback);
    }

    /// <summary>
    /// Builds only the path, which is then meant for GetCutInSprite. The type indexes a table of
    /// two prefixes, so a value other than 0 or 1 throws. Value 1 with file "abc" and pattern 2
    /// gives "Hero/ui_battle_hero_cutin_dead_abc_02", followed by whatever GetHeroFaceName adds for
    /// the user.
    /// </summary>
    public static string GetCutInSpritePath(HeroCutInType aType, string aFileName, int aPatternId, int userId) =>
        "Hero/ui_battle_hero_cutin_" + m_CutInTypePrefix[(int)aType] + GetHeroFaceName(aFileName, aPatternId, userId);

    /// <summary>The short name of a hero's pictures in a costume, as the hero looks now.</summary>
    public static string GetHeroFaceName(string aFileName, int aCostumeNo, int aUserId) =>
        $"{aFileName}_{aCostumeNo:00}{KyGameDefine.AddedHeroShortName(aFileName, aCostumeNo, aUserId)}";

    /// <summary>
    /// A tune may bring its own picture, which goes before the hero's. The hero's file is used when
    /// there is no tune or its direct_resfile is null or empty.
    /// </summary>
    public static string GetHeroPhotoShortcutName(KyMasterDataHeroRecord aRecord, KyMasterDataSoundBgmRecord? bgmrec) =>
        string.IsNullOrEmpty(bgmrec?.direct_resfile) ? aRecord.file : bgmrec.direct_resfile;

    /// <summary>
    /// Takes the same short name that was given to GetHeroPhoto, since both build the cache's key
    /// from it.
    /// </summary>
    public static void UnloadHeroPhoto(string aShortcutName)
    {
        if (IsValid) Instance.m_heroCard.Unload(HeroPhotoPath + aShortcutName);
    }

    /// <summary>For good: no cut-in's picture arrives afterwards.</summary>
    public static void ClearCutInSprite()
    {
        if (IsValid) Instance.m_cutin.Dispose();
    }

    protected override void DestructionStep()
    {
        // The cut-in cache may already have been disposed of by ClearCutInSprite, so
        // KyResourceCache must bear a second Dispose.
        foreach (KyResourceCache cache in (KyResourceCache[])[m_cutin, m_num, m_cardAttribute, m_etc, m_heroCard]) cache.Dispose();
        base.DestructionStep();
    }

    private static string Digits(int number, int count) => Sbt.ToString(number, count, false);

    private static void LoadHeroCard(string path, Action<Sprite?> callback)
    {
        if (IsValid) Instance.Load(Instance.m_heroCard, path, false, callback);
    }

    private static void LoadNum(string path, Action<Sprite?> callback)
    {
        if (IsValid) Instance.Load(Instance.m_num, path, false, callback);
    }

    /// <summary>
    /// The only pictures asked for with isBuiltIn set to true.
    /// </summary>
    private static void LoadAttribute(string prefix, EAttributeType attribute, Action<Sprite?> callback)
    {
        if (!IsValid) return;
        string? name = attribute switch
        {
            EAttributeType.Fire => "fire00",
            EAttributeType.Water => "water00",
            EAttributeType.Tree => "tree00",
            _ => null,
        };
        // An attribute without a picture is answered at once, inside the call, and not in a later
        // frame. Callers must be ready for their callback to run before the getter returns.
        if (name is null) callback(null);
        else Instance.Load(Instance.m_cardAttribute, prefix + name, true, callback);
    }

    /// <summary>What is no sprite may be a texture, of which one is made.</summary>
    private void Load(KyResourceCache cache, string path, bool isBuiltIn, Action<Sprite?> callback)
    {
        // A resource stored as a plain texture gives null when asked for as a sprite, so null here
        // is not yet the final answer.
        cache.LoadAsync<Sprite>(path, isBuiltIn, loaded =>
        {
            // The second request starts one frame later and takes any type of object. It is
            // scheduled on this component, hence the check that the holder still exists.
            if (loaded != null) Answer(loaded);
            else if (!IsDestroyed) this.CallAfterOneFrame(() => cache.LoadAsync<EngineObject>(path, isBuiltIn, Answer));
        });

        void Answer(EngineObject? loaded)
        {
            // The holder may be destroyed while a load is under way; the answer is then dropped,
            // because the caches are already disposed of.
            if (IsDestroyed) return;
            Sprite? sprite = KyGameUtility.GetSprite(loaded);
            // A sprite made from a texture takes over the resource's name, so it can be told by
            // name like a loaded one. This relies on GetSprite giving no sprite for a null object.
            if (sprite != null) sprite.Name = loaded!.Name;
            callback(sprite);
        }
    }
}
