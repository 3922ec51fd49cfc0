/*
 * Copies a mark's template under its parent when it is first to be shown, stores it in the
 * caller's field, and from then on only switches it.
 */
namespace Main.Account;

/// <summary>The signs on cards, which are made when they are first needed.</summary>
internal static class CardMarks
{
    public static void Show(ref SceneObject? mark, bool isShown, SceneObject template, Transform parent, Vector2 place = default)
    {
        if (mark == null)
        {
            // Hiding a mark that does not exist makes no copy.
            if (!isShown) return;
            mark = EngineObject.Copy(template, parent);
            ((RectTransform)mark.Transform).AnchoredPosition = place;
        }
        mark.SetActive(isShown);
    }

    public static SceneObject ByQuality(SceneObject high, SceneObject low) =>
        KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_DECK_EFFECT_HIGH) ? high : low;
}
