namespace Lanternwood.Game;

/// <summary>The second step of evaluating a condition: recursive descent over 0, 1, !, &amp;, | and brackets. "And" binds more tightly.</summary>
internal sealed class ConditionLogic(string text) {
    private const int DeepestNesting = 100;

    private int index, depth;

    private char Next => index < text.Length ? text[index] : '\0';
    private bool IsAtEnd => Next is '\0' or ')';

    /// <summary>Up to the end of the text or of the group. An empty one is false; an operator without a right side is ignored.</summary>
    public bool Evaluate() {
        if (IsAtEnd) return false;
        bool value = ReadOperand(isSkipped: false);
        while (!IsAtEnd) {
            bool isOr = ReadOperator() == ConditionOperator.或者;
            if (IsAtEnd) break;
            if (!isOr) value &= ReadOperand(isSkipped: !value);
            else if (value) SkipTo("|)");
            else value = ReadOperand(isSkipped: false);
        }
        return value;
    }

    /// <summary>To the next of these characters outside of brackets. Errors in what is skipped do not show.</summary>
    private void SkipTo(string stops) {
        for (int open = 0; index < text.Length && (open > 0 || !stops.Contains(Next)); index++) open += Next switch { '(' => 1, ')' => -1, _ => 0 };
    }

    private ConditionOperator ReadOperator() {
        int start = index;
        while (Next is '&' or '|') index++;
        string run = text[start..index];
        if (run.Length == 0) throw new FormatException("VekCondition: 无法找到逻辑运算符号！");
        return VekCondition.conditionConvertor.TryGetValue(run, out var found) ? found : throw new FormatException("VekCondition: 无法转换符号" + run);
    }

    private bool ReadOperand(bool isSkipped) {
        // Several in a row negate once.
        bool isNegated = Next == '!';
        while (Next == '!') index++;
        if (Next is '&' or '|') throw new FormatException("VekCondition: 无法转换符号" + Next);
        if (IsAtEnd) return false;
        char first = text[index];
        index++;
        return isNegated != (first == '(' ? ReadGroup(isSkipped) : first == '1');
    }

    private bool ReadGroup(bool isSkipped) {
        if (isSkipped) {
            SkipTo(")");
            index++;
            return false;
        }
        depth++;
        if (depth > DeepestNesting) throw new FormatException("VekCondition: too many brackets");
        bool value = Evaluate();
        depth--;
        index++;
        return value;
    }
}
