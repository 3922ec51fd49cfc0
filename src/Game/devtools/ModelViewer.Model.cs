/*
 * Lists the models the asset loader knows, loads the chosen one and puts a copy on the turntable.
 * In a path, the folder after characterRootPath is the character and the file name is the
 * variation. OnCreateModel loads and hands the template to Show, which replaces the old copy,
 * parts weapons from body, applies the toggles and lets TakeClips build a new player. The handlers
 * for weight, weapons and animation work on the fields Show fills, and have nothing to act on
 * before that.
 */
namespace Vandrix;

public sealed partial class ModelViewer
{
    private static readonly string[] s_weaponBones = ["weapon1", "weapon2"];

    /// <summary>What is shown now.</summary>
    [NotInTemplate] public SceneObject? characterObject;
    [NotInTemplate] public Animator? characterAnimator;
    [NotInTemplate] public SkinnedMeshRenderer[]? renderers;
    [NotInTemplate] public SkinnedMeshRenderer? weaponMainRenderer;
    [NotInTemplate] public SkinnedMeshRenderer? weaponSubRenderer;
    [NotInTemplate] public AnimationPlayer? animationPlayer;
    private IDisposable? m_loading;

    public void OnCharacterDropdownValueChanged(int idx)
    {
        if (variationDropdown != null)
            SetComboOptions(variationDropdown, ModelsOf(TextOf(characterDropdown)).Select(static path => Path.GetFileName(path)));
    }

    /// <summary>Shows the chosen model in place of the one before.</summary>
    public void OnCreateModel()
    {
        string variation = TextOf(variationDropdown);
        if (ModelsOf(TextOf(characterDropdown)).FirstOrDefault(path => Path.GetFileName(path) == variation) is not { } model) return;
        // Dropping the earlier subscription keeps a slow earlier load from replacing the model
        // chosen later.
        m_loading?.Dispose();
        m_loading = YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(model, false).Subscribe(template =>
        {
            if (template != null) Show(template);
            else Log.Error($"There is no model \"{model}\".");
        }).BindTo(this);
    }

    /// <summary>On: two bones move each corner, as on weak machines.</summary>
    public void OnChangeForceWeight(bool on)
    {
        foreach (SkinnedMeshRenderer renderer in renderers ?? []) renderer.BonesPerCorner = on ? 2 : 4;
    }

    public void OnChangeWeaponVisible(bool on)
    {
        if (weaponMainRenderer != null) weaponMainRenderer.Enabled = on;
        if (weaponSubRenderer != null) weaponSubRenderer.Enabled = on;
        if (characterObject == null) return;
        // A weapon that is part of the body's mesh hangs on a bone of its own.
        foreach (Transform bone in characterObject.GetComponentsInChildren<Transform>(true))
            if (Array.IndexOf(s_weaponBones, bone.Name) >= 0) bone.LocalScale = on ? Vector3.One : Vector3.Zero;
    }

    public void OnPlayAnimation()
    {
        if (animationPlayer == null || animationDropdown == null) return;
        animationPlayer.Rewind();
        // The dropdown's index serves as the state's index, because TakeClips fills the list from
        // the player's States in their order.
        animationPlayer.Play(animationDropdown.Value);
    }

    public void OnStopAnimation()
    {
        if (animationPlayer != null) animationPlayer.Stop();
    }

    /// <summary>Until the server has told what it has, there is only the empty entry.</summary>
    private void ListCharacters()
    {
        if (characterDropdown == null) return;
        SetComboOptions(characterDropdown, [""]);
        // When preparing fails, the error is logged and the empty entry stays the only one.
        YbAssetBundleLoaderEx.Instance.PrepareAsObservable(false)
            .Subscribe(
                _ => SetComboOptions(characterDropdown, ["", .. Models().Select(CharacterOf).Distinct()]), Log.Exception).BindTo(this);
    }

    /// <summary>
    /// Evaluated anew at each use, so it follows the loader's names; the ordinal order keeps the
    /// dropdowns' order steady.
    /// </summary>
    private IEnumerable<string> Models() =>
        YbAssetBundleLoaderEx.Instance.AssetNames.Where(name => name.StartsWith(characterRootPath, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
    private IEnumerable<string> ModelsOf(string character) => Models().Where(path => CharacterOf(path) == character);
    /// <summary>
    /// Needs a path that begins with characterRootPath, which Models ensures. What follows the
    /// root, say "hero/a.asset", gives "hero".
    /// </summary>
    private string CharacterOf(string path) => path[characterRootPath.Length..].Split('/')[0];

    private void Show(SceneObject template)
    {
        if (characterObject != null) EngineObject.DestroyNow(characterObject);
        characterObject = EngineObject.Copy(template, turnTable);
        characterAnimator = characterObject.GetComponentInChildren<Animator>();
        SkinnedMeshRenderer[] all = characterObject.GetComponentsInChildren<SkinnedMeshRenderer>(true);
        // Weapons are told by their name alone, in upper or lower case. The first found is the
        // main one and the second the sub one; a third would be in neither field.
        SkinnedMeshRenderer[] weapons = Array.FindAll(
            all, static renderer => renderer.Name.StartsWith("weapon", StringComparison.OrdinalIgnoreCase));
        // The weapons are left out, so OnChangeForceWeight changes the body's renderers only.
        renderers = [.. all.Except(weapons)];
        (weaponMainRenderer, weaponSubRenderer) = (weapons.ElementAtOrDefault(0), weapons.ElementAtOrDefault(1));
        // A fresh copy has the template's settings, so the toggles' present state is applied to it
        // here.
        if (forceWeightToggle != null) OnChangeForceWeight(forceWeightToggle.IsOn);
        if (weaponVisibleToggle != null) OnChangeWeaponVisible(weaponVisibleToggle.IsOn);
        TakeClips();
        OnPlayAnimation();
    }

    /// <summary>The player plays the controller's clips in its place, so that a stopped figure keeps its pose.</summary>
    private void TakeClips()
    {
        // A model without an animator leaves this null, and then playing, stopping and the face
        // lookup return at once.
        animationPlayer = null;
        if (characterAnimator != null)
        {
            animationPlayer = characterAnimator.SceneObject.AddComponent<AnimationPlayer>();
            AnimatorController? controller = characterAnimator.Controller;
            if (controller != null)
                foreach (AnimationClip clip in controller.Clips) animationPlayer.AddState(clip.Name, clip);
            // The clips have to be read before this line, as they are reached through the
            // controller.
            characterAnimator.Controller = null;
        }
        if (animationDropdown == null) return;
        SetComboOptions(
            animationDropdown, (animationPlayer == null ? null : animationPlayer.States)?.Select(static state => state?.name ?? "") ?? []);
    }
}
