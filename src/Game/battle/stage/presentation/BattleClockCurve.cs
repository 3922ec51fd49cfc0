namespace Vandrix;

/// <summary>
/// Reads a curve by the battle's clock. The curve is made for a battle of three minutes, and is stretched to the real one.
/// </summary>
/// <param name="isFixed">it is not stretched</param>
/// <param name="isLimited">from just before its last key on it has that key's value</param>
/// <param name="stopBeforeEnd">seconds of the curve</param>
internal sealed class BattleClockCurve(AnimationCurve curve, bool isFixed, bool isLimited, float stopBeforeEnd)
{
    private const float UsualSeconds = 180, LimitMargin = 0.01f;

    /// <summary>None outside battles, before the clock is known, and near the end.</summary>
    public float? Now
    {
        get
        {
            float total = KyBattleController.RuleTime;
            if (total <= 0) return null;
            float elapsed = total - KyBattleController.GameTimer, scale = isFixed ? 1 : UsualSeconds / total;
            if (elapsed >= total - stopBeforeEnd / scale) return null;
            bool isBeyond = isLimited && curve.Keys.Length > 0 && elapsed * scale > curve.Keys[^1].Time - LimitMargin;
            return isBeyond ? curve.Keys[^1].Value : curve.Evaluate(elapsed * scale);
        }
    }
}
