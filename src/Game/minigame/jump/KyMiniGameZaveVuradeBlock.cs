/*
 * Sizes a wall or floating block in whole cells and keeps its rect, collider and picture in step.
 * _onAwake has to run before SetSize or SetFloatSize, since it finds the collider and notes the
 * starting height.
 */
namespace Vandrix;

/// <summary>A wall or a floating block, so many cells wide and high.</summary>
public sealed class KyMiniGameZaveVuradeBlock : KyMiniGameZaveVuradeObj
{
    public RectTransform m_imageTrans = null!;

    /// <summary>Of a cell.</summary>
    public Vector2 m_blockSize = new(64);

    private BoxCollider2D m_collider = null!;

    /// <summary>From which floating blocks are lifted.</summary>
    private float m_defaultY;

    public void SetSize(int aWidthBlock, int aHeightBlock)
    {
        Vector2 size = m_blockSize * new Vector2(aWidthBlock, aHeightBlock);
        ((RectTransform)Transform).SizeDelta = size;
        m_collider.Size = size;
        // Half the size as offset puts the collider's lower left corner on the object's origin: 2
        // by 1 cells of 64 give size (128, 64) and offset (64, 32).
        m_collider.Offset = size / 2;
        // Divided by the picture's own scale, which would otherwise stretch it past the collider.
        m_imageTrans.SizeDelta = size / new Vector2(m_imageTrans.LocalScale.X, m_imageTrans.LocalScale.Y);
    }

    public void SetFloatSize(int aWidthBlock, int aHeightBlock, int aFloatSize)
    {
        SetSize(aWidthBlock, aHeightBlock);
        // Counted from the noted height and not from the present one, so repeated calls do not add
        // up.
        SetPos(PosX, m_defaultY + m_blockSize.Y * aFloatSize);
    }

    protected override void _onAwake()
    {
        m_collider = GetComponent<BoxCollider2D>()!;
        m_defaultY = ((RectTransform)Transform).AnchoredPosition.Y;
    }
}
