/*
 * Passes orders and questions about animation on to the animators that loading collects in
 * heroAnims and guestAnims. Orders run through ForAll and reach the animators that are in the list
 * at that moment; one that is gathered later has missed them. Questions go through GetAnimator,
 * which turns an index out of range into null, and each query makes its neutral answer from that:
 * false, -1 or a default state.
 */
namespace Main.World;

// Orders go to all of the hero's animators; questions to one, and have a neutral answer when there is none.
public sealed partial class Hero
{
    private const string TouchTrigger = "TrgTouch";

    /// <summary>Whatever is no touch sends the guests away.</summary>
    public void SetAnimatorTrigger(string name)
    {
        ForAll(heroAnims, animator => animator.SetTrigger(name));
        // TouchTrigger is spared because a reaction may bring the guests in: React fires it first
        // and calls SetGuestAppear afterwards.
        if (name != TouchTrigger) ForAll(guestAnims, static guest => guest.SetTrigger("TrgGuestIdle"));
    }

    public void SetAnimatorParameter(string name, int v) => ForAll(heroAnims, animator => animator.SetInteger(name, v));
    public void SetAnimatorParameter(string name, bool b) => ForAll(heroAnims, animator => animator.SetBool(name, b));
    public void PlayAnimation(int nameHash) => ForAll(heroAnims, animator => animator.Play(nameHash));
    public void SetAnimatorEnable(bool isEnabled) => ForAll(heroAnims, animator => animator.Enabled = isEnabled);
    public void SetAnimatorObjectActive(bool isActive) => ForAll(heroAnims, animator => animator.SceneObject.SetActive(isActive));
    public void SetAnimatorSpeed(float speed) => ForAll(heroAnims, animator => animator.Speed = speed);
    public void SetAnimatorCullingMode(bool alwaysAnimate) => ForAll(heroAnims, animator => animator.AlwaysAnimate = alwaysAnimate);

    public Animator? GetAnimator(int animatorIndex) =>
        animatorIndex >= 0 && animatorIndex < heroAnims.Count && heroAnims[animatorIndex] != null ? heroAnims[animatorIndex] : null;

    /// <summary>
    /// False without an animator as well, so IsAnimatorEnd reports the end when there is no model,
    /// and whoever waits for it is not held up.
    /// </summary>
    public bool HasAnimatorState(int layerIndex, int stateHash, int animatorIndex) =>
        GetAnimator(animatorIndex) is var animator && animator != null && animator.HasState(layerIndex, stateHash);

    public StateInfo GetCurrentAnimatorStateInfo(int layerIndex, int animatorIndex) =>
        GetAnimator(animatorIndex) is var animator && animator != null ? animator.GetCurrentState(layerIndex) : default;

    public int GetAnimatorLayerIndex(string layerName, int animatorIndex) =>
        GetAnimator(animatorIndex) is var animator && animator != null ? animator.GetLayerIndex(layerName) : -1;

    /// <summary>
    /// The animator is tested first, so that the hash of a default StateInfo is not taken for an
    /// answer.
    /// </summary>
    public bool IsAnimatorStateName(int layerIndex, string stateName, int animatorIndex) => GetAnimator(animatorIndex) != null
        && GetCurrentAnimatorStateInfo(layerIndex, animatorIndex).ShortNameHash == Animator.StringToHash(stateName);

    public bool IsAnimatorAnyStateNames(int layerIndex, string[] stateNames, int animatorIndex)
    {
        foreach (string name in stateNames)
            if (IsAnimatorStateName(layerIndex, name, animatorIndex)) return true;
        return false;
    }

    /// <summary>A state that the first animator does not have counts as ended.</summary>
    public bool IsAnimatorEnd(int layerIndex, int stateHash) => !HasAnimatorState(layerIndex, stateHash, 0)
        || (GetCurrentAnimatorStateInfo(layerIndex, 0) is { NormalizedTime: >= 1 } state && state.ShortNameHash == stateHash);

    /// <summary>
    /// Skips null entries. An order must not add to or remove from the list it runs over, or the
    /// enumeration throws.
    /// </summary>
    private static void ForAll(List<Animator> animators, Action<Animator> order)
    {
        foreach (Animator animator in animators)
            if (animator != null) order(animator);
    }
}
