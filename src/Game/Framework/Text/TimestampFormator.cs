using System.Text;

namespace Lanternwood.Game;

/// <summary>Splits a span of milliseconds into the units asked for, and writes them as a countdown.</summary>
public sealed class TimestampFormator {
    private static readonly string[] _defaultDelims = [":"];
    private readonly StringBuilder _tempStringBuilder = new();

    public long Timestamp;
    public bool NeedSecond, NeedMinute, NeedHour, NeedDay, NeedMillisecond;
    public int S, M, H, D;
    public long MS;

    public TimestampFormator() { }

    public TimestampFormator(long timestampMillseconds, bool needSecond, bool needMinute, bool needHour, bool needDay, bool needMillisecond) {
        Timestamp = timestampMillseconds;
        Format(needSecond, needMinute, needHour, needDay, needMillisecond);
    }

    public void Format(bool needSecond, bool needMinute, bool needHour, bool needDay, bool needMillisecond) {
        (NeedSecond, NeedMinute, NeedHour, NeedDay, NeedMillisecond) = (needSecond, needMinute, needHour, needDay, needMillisecond);
        RefreshFormat();
    }

    public void RefreshFormat(long timestampMillseconds) {
        Timestamp = timestampMillseconds;
        RefreshFormat();
    }

    /// <summary>The largest unit asked for takes everything above it; a unit not asked for keeps its value.</summary>
    public void RefreshFormat() {
        long rest = Timestamp;
        if (NeedDay) D = (int)Take(86_400_000);
        if (NeedHour) H = (int)Take(3_600_000);
        if (NeedMinute) M = (int)Take(60_000);
        if (NeedSecond) S = (int)Take(1000);
        if (NeedMillisecond) MS = rest;

        long Take(long unit) {
            long count = rest / unit;
            rest %= unit;
            return count;
        }
    }

    /// <summary>
    /// A first delimiter ":" stands between the parts only; other delimiters are labels, one behind each part. The last one
    /// serves for all parts that are left. A leading zero that is left out still uses its label up.
    /// </summary>
    public string ToFormatString(string[]? delims = null, bool autoComplementDigit = true, bool ignoreLeftZero = false) {
        if (delims is null or { Length: 0 }) delims = _defaultDelims;
        int slot = 0;
        int last = delims.Length - 1;
        bool closed = delims[0] == ":";
        bool started = false;

        Part(NeedDay, D, false, NeedHour || NeedMinute || NeedSecond || NeedMillisecond);
        Part(NeedHour, H, autoComplementDigit, NeedMinute || NeedSecond || NeedMillisecond);
        Part(NeedMinute, M, autoComplementDigit, NeedSecond || NeedMillisecond);
        Part(NeedSecond, S, autoComplementDigit, NeedMillisecond);
        if (NeedMillisecond) {
            _tempStringBuilder.Append(autoComplementDigit ? MS.ToString("000") : MS.ToString());
            if (!closed) _tempStringBuilder.Append(delims[slot]);
        }
        string result = _tempStringBuilder.ToString();
        _tempStringBuilder.Clear();
        return result;

        void Part(bool needed, int value, bool twoDigits, bool moreFollows) {
            if (!needed) return;
            if (ignoreLeftZero && !started && value == 0) {
                NextSlot();
                return;
            }
            _tempStringBuilder.Append(twoDigits ? value.ToString("00") : value.ToString());
            started = true;
            if (closed && !moreFollows) return;
            _tempStringBuilder.Append(delims[slot]);
            NextSlot();
        }

        void NextSlot() {
            if (slot == last) closed = true;
            else slot++;
        }
    }
}
