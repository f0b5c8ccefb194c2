/*
 * Turns a text with tags into letters, each holding the index of its style in a list of marks.
 * Reader walks the text once: double asterisks and known tags change the current mark, and what
 * remains is decoded into letters that carry it. Opening copies the current mark and sets one
 * field, so styles nest; closing goes back to the earlier index. The views into the source live
 * only as long as the Reader, while the result owns what it holds.
 */
#include "platform/draw/markup.h"

#include <charconv>

namespace lumidor {
namespace {

// The next letter of a UTF-8 text. Broken bytes give U+FFFD, one each.
std::uint32_t TakeLetter(std::string_view& text)
{
    auto first = static_cast<unsigned char>(text[0]);
    std::size_t length = first < 0x80       ? 1
                         : first >> 5 == 6  ? 2
                         : first >> 4 == 14 ? 3
                         : first >> 3 == 30 ? 4
                                            : 0;
    // The mask drops the length bits: E2 82 AC has length 3, so E2 & 0x0F gives 2, and two rounds
    // of six bits make 0x20AC.
    std::uint32_t letter = length == 1 ? first : first & (0x7F >> length);
    bool whole = length > 0 && length <= text.size();
    for (std::size_t i = 1; whole && i < length; ++i) {
        auto next = static_cast<unsigned char>(text[i]);
        whole = next >> 6 == 2;
        letter = letter << 6 | (next & 63);
    }
    // After a broken sequence only its first byte is skipped, so the A in E2 41 still comes out as
    // a letter.
    text.remove_prefix(whole ? length : 1);
    return whole ? letter : 0xFFFD;
}

void Append(std::string& text, std::uint32_t letter)
{
    if (letter < 0x80) {
        text += char(letter);
        return;
    }
    // The number of bytes after the first. For 2 the shifted 0xFF00 leaves 0xE0, so 0x20AC begins
    // with E2.
    int more = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
    text += char((0xFF00 >> (more + 1) & 0xFF) | letter >> 6 * more);
    while (more-- > 0) text += char(0x80 | (letter >> 6 * more & 63));
}

// "50%" gives 0.5, "0.25" itself.
float Share(std::string_view text)
{
    float value = 1;
    // Stops at the percent sign, and leaves the 1 in place when no number can be read.
    std::from_chars(text.data(), text.data() + text.size(), value);
    return text.ends_with('%') ? value / 100 : value;
}

// A tag's name and what it is set to, without quotes. `<#186622>` is short for a colour.
struct Tag {
    std::string_view name, value;
    bool closes = false;

    explicit Tag(std::string_view inside)
    {
        closes = inside.starts_with('/');
        if (closes) inside.remove_prefix(1);
        auto equals = inside.find('=');
        name = inside.substr(0, equals);
        if (equals != inside.npos) value = inside.substr(equals + 1);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        if (inside.starts_with('#')) name = "color", value = inside;
    }
};

class Reader {
public:
    MarkedText text;

    void Read(std::string_view rest)
    {
        // Mark 0 is the plain style. Open copies from the current mark, so it must be there first.
        text.marks.emplace_back();
        while (!rest.empty()) {
            if (rest.starts_with("**")) {
                rest.remove_prefix(2);
                if (!Close("**")) Open("**").highlighted = true;
            } else if (auto end = rest.find('>');
                       rest[0] == '<' && end != rest.npos && Take(rest.substr(1, end - 1))) {
                rest.remove_prefix(end + 1);
            } else {
                text.letters.push_back({TakeLetter(rest), current_});
            }
        }
    }

private:
    struct Opened {
        std::string_view name;
        std::uint32_t before;
    };

    bool Take(std::string_view inside)
    {
        Tag tag(inside);
        if (tag.closes) return Close(tag.name);
        if (tag.name == "b") {
            Open(tag.name).bold = true;
        } else if (tag.value.empty()) {
            // False makes Read keep the opening bracket as a letter, and the rest of the tag
            // follows letter by letter.
            return false;
        } else if (tag.name == "color") {
            Open(tag.name).color = Color::Parse(tag.value);
        } else if (tag.name == "size") {
            Open(tag.name).size = Share(tag.value);
        } else if (tag.name == "voffset") {
            Open(tag.name).raise = Share(tag.value);
        } else if (tag.name == "line-height") {
            Open(tag.name).lineHeight = Share(tag.value);
        } else if (tag.name == "link") {
            text.links.emplace_back(tag.value);
            Open(tag.name).link = int(text.links.size()) - 1;
        } else {
            return false;
        }
        return true;
    }

    // The reference holds only until the next mark is added, so callers set their field at once.
    Mark& Open(std::string_view name)
    {
        opened_.push_back({name, current_});
        text.marks.push_back(Mark(text.marks[current_]));
        current_ = std::uint32_t(text.marks.size()) - 1;
        return text.marks.back();
    }

    // Also ends what was opened after it and forgotten.
    bool Close(std::string_view name)
    {
        // With b opened and then size, closing b goes back to the mark from before b. A closing
        // size tag after that finds nothing open and stays as text.
        for (std::size_t i = opened_.size(); i-- > 0;) {
            if (opened_[i].name != name) continue;
            current_ = opened_[i].before;
            opened_.resize(i);
            return true;
        }
        return false;
    }

    std::vector<Opened> opened_;
    std::uint32_t current_ = 0;
};

}  // namespace

MarkedText MarkedText::Read(std::string_view text)
{
    Reader reader;
    reader.Read(text);
    return std::move(reader.text);
}

std::string MarkedText::Plain() const
{
    std::string plain;
    for (auto& letter : letters) Append(plain, letter.code);
    return plain;
}

}  // namespace lumidor
