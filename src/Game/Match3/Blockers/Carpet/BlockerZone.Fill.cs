namespace Purlpaws;

// The carpet fills from below: a row begins when the one under it is full.
public sealed partial class BlockerZone
{
    const string animFill = "carpet_fill";

    /// <summary>A row with this share counts as full.</summary>
    const float AsGoodAsFull = 0.985f;

    /// <summary>Beyond this share the top row waits for the last chip, so that it never looks full too early.</summary>
    const float NearlyFull = 0.9f;

    /// <summary>Only on the root: all cells by row, the lowest first.</summary>
    List<List<BlockerZone>> zoneRows = [];

    /// <summary>Only on the first cell of a row: raised when the row is full, for the cells of the row above.</summary>
    event Action<BlockerZone>? _onRowFilled;

    PercentFill? fill;
    float _fillSpeed;
    int _rowIndex, _lastIndex;
    bool _bottomRowFilled, _isFilled, _allZonesAnimationsFilled;

    void LinkRows()
    {
        zoneRows = [.. zone.GroupBy(static cell => cell.slot.coord.y).OrderBy(static row => row.Key)
            .Select(static row => row.ToList())];
        for (int row = 0; row < zoneRows.Count; row++)
        {
            foreach (var cell in zoneRows[row])
            {
                (cell._rowIndex, cell._lastIndex, cell._bottomRowFilled) = (row, zoneRows.Count - 1, row == 0);
                if (row > 0) zoneRows[row - 1][0]._onRowFilled += cell.OnBottomRowFilled;
            }
        }
    }

    /// <param name="count">The chips that have just come: many fill it faster.</param>
    void UpdateFillVisual(int count)
    {
        float speed = Math.Clamp(count / (float)chipsCount * zone.Length * 3, 1, 5);
        float cellsLeft = collectedColor / (float)chipsCount * zone.Length;
        foreach (var row in zoneRows)
        {
            float share = cellsLeft / row.Count;
            foreach (var cell in row)
                if (!cell._isFilled) cell.SetTargetFillAmount(share >= AsGoodAsFull ? 1 : share, speed);
            if (share < 1) return;
            cellsLeft -= row.Count;
        }
    }

    void SetTargetFillAmount(float share, float speed)
    {
        fill ??= new PercentFill(art, animFill);
        _fillSpeed = speed;
        if (share <= fill.Target) return;
        fill.RunTo(share);
        bool waits = !_bottomRowFilled || _rowIndex == _lastIndex && share is > NearlyFull and < 1;
        fill.Track?.TimeScale = waits ? 0 : speed;
    }

    void OnBottomRowFilled(BlockerZone below)
    {
        below._onRowFilled -= OnBottomRowFilled;
        _bottomRowFilled = true;
        fill?.Track?.TimeScale = _fillSpeed;
    }

    void OnAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (fill?.StopsAt(moment) != true || fill.Target < 1) return;
        _onRowFilled?.Invoke(this);
        _isFilled = true;
        if (_rowIndex < _lastIndex || root == null) return;
        root._allZonesAnimationsFilled = true;
        root.TryLastCrush();
    }

    void ResetFill()
    {
        (zoneRows, _onRowFilled, fill) = ([], null, null);
        _bottomRowFilled = _isFilled = _allZonesAnimationsFilled = false;
    }
}
