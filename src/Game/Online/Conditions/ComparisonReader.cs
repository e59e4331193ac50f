using System.Text;

namespace Lanternwood.Game;

/// <summary>The first step of evaluating a condition: each comparison becomes 1 or 0, and the logic between them is copied.</summary>
internal sealed class ComparisonReader(string expression) {
    private const string Blanks = " \n\r";

    private enum Part { Left, Operator, Right, Complete }

    private readonly StringBuilder output = new(), token = new();
    private Part part;
    private ConditionUnit left, right;
    private ConditionOperator comparison;
    private bool isInQuotes;
    private int index;

    /// <summary>Errors count UTF-8 bytes, as the server's editor does.</summary>
    private int Position => Encoding.UTF8.GetByteCount(expression.AsSpan(0, index));

    public string Reduce() {
        for (index = 0; index < expression.Length; index++) Read(expression[index]);
        // An open quote drops the comparison that it belongs to.
        if (!isInQuotes) ReadSeparator(' ');
        return output.ToString();
    }

    private void Read(char letter) {
        bool isNotEqual = letter == '!' && index + 1 < expression.Length && expression[index + 1] == '=';
        if (isInQuotes) ReadQuoted(letter);
        else if (letter == '"' && token.Length == 0 && part is Part.Left or Part.Right) isInQuotes = true;
        else if (letter is '<' or '=' or '>' || isNotEqual) ReadOperator(letter);
        else if (letter is '&' or '|' or '(' or ')' or '!' || Blanks.Contains(letter)) ReadSeparator(letter);
        else ReadOrdinary(letter);
    }

    private void ReadQuoted(char letter) {
        if (letter != '"') {
            token.Append(letter);
            return;
        }
        if (token.Length == 0) throw new FormatException($"VekCondition: 引号里不能是空值！附近序号：{Position}");
        isInQuotes = false;
        FinishToken();
    }

    private void ReadOperator(char letter) {
        if (part == Part.Left) FinishToken();
        if (part != Part.Operator) throw new FormatException($"VekCondition: 表达式错误，无法找到表达短语左值！附近序号：{Position}");
        token.Append(letter);
    }

    private void ReadOrdinary(char letter) {
        if (part == Part.Operator) {
            if (token.Length == 0) throw new FormatException($"VekCondition: 表达式错误，无法在表达式短语中找到比较符号！附近序号：{Position}");
            FinishToken();
        }
        token.Append(letter);
    }

    private void ReadSeparator(char letter) {
        FinishToken();
        if (part == Part.Complete) {
            output.Append(VekCondition.CalShortExpression(left, right, comparison) ? '1' : '0');
            part = Part.Left;
        }
        // Inside a comparison a separator only ends its token.
        if (part == Part.Left && !Blanks.Contains(letter)) output.Append(letter);
    }

    private void FinishToken() {
        if (token.Length == 0) return;
        string text = token.ToString();
        token.Clear();
        if (part == Part.Left) left = new(text);
        else if (part == Part.Right) right = new(text);
        else if (part == Part.Complete) return;
        else if (!VekCondition.conditionConvertor.TryGetValue(text, out comparison))
            throw new FormatException($"VekCondition: 表达式错误，无法转换比较符号{text}！");
        part++;
    }
}
